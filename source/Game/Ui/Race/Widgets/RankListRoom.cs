/*
 * Keeps one row for each occupied seat of the room and rearranges the rows as messages come in.
 * init builds them in seat order; receMsg and receStateMsg then find a row by uid and pass on its
 * place or state. An entry whose uid has no row is dropped. RankItem holds the row's nodes and
 * works out its height, sign and greying.
 */
namespace Overdrift.Game;

/// <summary>Who is where in a race with others, as the server tells.</summary>
public sealed class RankListRoom : IFirRacingItem
{
    readonly List<RankItem> _rankList = [];

    public void init(FirRacingViewBase view)
    {
        // Seats with uid 0 are dropped before numbering, so the rest start at places 0, 1, 2
        // without gaps.
        var seats = EntityManager.Instance._roomEntity.players?.FindAll(seat => seat.uid != 0) ?? [];
        for (int seat = 0; seat < seats.Count; seat++) _rankList.Add(new(view._rankLists, seats[seat], seat));
    }

    public void receMsg(RaceRankBroadCast? places)
    {
        foreach (var place in places?.rankInfo ?? []) getItemByUid1(place.uid)?.showPlace((int)place.rank);
    }

    public void receStateMsg(RaceStateBroadCast? states)
    {
        foreach (var player in states?.state ?? []) getItemByUid1(player.uid)?.showState(player.state);
    }

    RankItem? getItemByUid1(uint uid) => _rankList.Find(row => row._uid == uid);
}

/// <summary>One player's row. It moves to the place that it shows.</summary>
sealed class RankItem
{
    const int Top = 260, Step = -55, Signs = 4;
    static readonly string[] _rankImgName = ["biSai_diYiMing.png", "biSai_diErMing.png", "biSai_diSanMing.png", "biSai_diSiMing.png"];

    readonly Node? row;
    readonly Image? _playerRankImg, _playerHead;
    readonly Text? _playerName;

    public uint _uid { get; }

    public RankItem(Node list, RoomSeatData seat, int place)
    {
        _uid = seat.uid;
        // When no node comes back, the row still has its uid and can be found, but showPlace and
        // showState change nothing.
        if (UIHelper.addChild(list, "UI/Prefab/RaceScene/RankLists/RankList") is not { } item) return;
        row = item.Need("Rank");
        _playerRankImg = row?.Need("Num")?.Get<Image>();
        _playerHead = row?.Need("HeadFrame/HeadBg/Mask/HeadImg")?.Get<Image>();
        _playerName = row?.Need("Name")?.Get<Text>();
        if (_playerName != null) _playerName.text = seat.name;
        if (_playerHead != null) PlayerHead.Show(_playerHead, seat.head_icon_url);
        if (row?.Need("Bg") is { } own) own.Active = _uid == EntityManager.Instance._userEntity.uid;
        showPlace(place);
    }

    /// <param name="place">From 0. Only the first four have a sign.</param>
    public void showPlace(int place)
    {
        if (row == null) return;
        // Place 0 lies at 260, place 1 at 205 and place 3 at 95. A fifth row still moves, to 40,
        // but has no sign.
        row.LocalPosition = row.LocalPosition with { Y = Top + Step * place };
        if (_playerRankImg == null) return;
        // This range check also guards the array index in the next step.
        _playerRankImg.Enabled = place is >= 0 and < Signs;
        if (_playerRankImg.Enabled) _playerRankImg.Sprite = FirRacingViewBase.sign(_rankImgName[place]);
    }

    public void showState(RaceState state)
    {
        foreach (var part in (ReadOnlySpan<Tinted?>)[_playerHead, _playerName])
            if (part != null) part.Grey = state == RaceState.OFFLINE;
    }
}
