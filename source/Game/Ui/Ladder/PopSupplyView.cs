/*
 * Lets the player choose or buy one special item before a match. init builds _map, one SupplyInfo
 * for each offered type, and refreshView redraws those slots from the wallet, the commodity table
 * and the _curId in the ladder entity, where the choice is kept. A click changes the choice or the
 * wallet and then redraws. The Next button sends LADDER_START to the lobby, which does the
 * searching; closing the view asks the lobby to show its advert again.
 */
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>One special item for the next match: who owns some takes one along, who owns none buys one first.</summary>
[View(ViewId.SUPPLY)]
public sealed class PopSupplyView : PopUpBaseView
{
    const string Bg = "SupplyBg/";

    /// <summary>
    /// The order decides the slot: rage is bound to Item1, ghost to Item2 and bossy to Item3. It is
    /// not the order of the commodity ids in toint, so the two must not be mixed.
    /// </summary>
    static readonly PropType[] offered = [PropType.ITEM_RAGE, PropType.ITEM_GHOST, PropType.ITEM_BOSSY];

    readonly Dictionary<PropType, SupplyInfo> _map = [];
    Text _text = null!;

    static LadderEntity state => EntityManager.Instance._ladderEntity;
    static Wallet wallet => EntityManager.Instance._userEntity._propMap;
    static string text(short id) => DaoManager.Instance._commonDao._commonDic[id];

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Ladder/SupplyView");
        base.init();
        initTransform();
        // The choice lives in the entity and would outlast this view, so each opening starts with
        // nothing chosen.
        state._curId = PropType.UNKNOWN;
    }

    void initTransform()
    {
        for (int i = 0; i < offered.Length; i++)
        {
            // Declared inside the loop so that each click handler keeps its own type; one that
            // read i at the click would find 3.
            var type = offered[i];
            string item = $"{Bg}Item{i + 1}/";
            _map[type] = new()
            {
                _choose = _viewObj.Need(item + "Choose")!,
                _unchoose = _viewObj.Need(item + "Unchoose")!,
                _buy = _viewObj.Need(item + "Price")!,
                _name = find<Text>(item + "Name"),
                _des = find<Text>(item + "Des"),
                _num = find<Text>(item + "Num"),
                _price = find<Text>(item + "Price/Num"),
            };
            listen(item + "Image", () => onclick(type));
        }
        _text = find<Text>(Bg + "Gold/Num");
        find<Text>(Bg + "Locked").text = text(CommonDao.UNLOCK_TIP_ESPECIAL_ITEM);
        listen(Bg + "Close", close);
        listen(Bg + "Next", startGame);
    }

    public override void finish() => refreshView();

    /// <summary>
    /// Null when the table has no such id; callers then skip the slot or refuse the sale.
    /// </summary>
    static CommodityInfo? rowOf(PropType type) => DaoManager.Instance._commodityDao.CommodityDic.GetValueOrDefault(toint(type));

    static short toint(PropType type) => type switch
    {
        PropType.ITEM_GHOST => 0,
        PropType.ITEM_RAGE => 1,
        PropType.ITEM_BOSSY => 2,
        _ => -1,
    };

    public override void refreshView()
    {
        foreach (var (type, info) in _map)
        {
            if (rowOf(type) is not { } row) continue;
            (info._name.text, info._des.text) = (inLanguage(row.name, info._name.text), inLanguage(row.des, info._des.text));
            int count = wallet[type];
            // Just one of the three nodes is shown: with a count of 0 it is the price, with 2 it
            // is Choose if this type is chosen and Unchoose if not.
            bool isChosen = state._curId == type;
            (info._choose.Active, info._unchoose.Active, info._buy.Active) = (count != 0 && isChosen, count != 0 && !isChosen, count == 0);
            info._price.text = Amount.Of(row.price);
            info._buy.Get<Image>()!.Grey = !isUsable;
            info._num.text = Amount.Times(count);
        }
        _text.text = Amount.Of(wallet[PropType.GOLD]);
        _viewObj.Need(Bg + "Locked")!.Active = !isUsable;
    }

    /// <summary>"Chinese;English"; other languages leave what stands there.</summary>
    static string inLanguage(string both, string present)
        => DebugConfig.language is SettingConstant.LanguageType.CHINESE or SettingConstant.LanguageType.ENGLISH
            && both.Split(';').ElementAtOrDefault((int)DebugConfig.language) is { } words ? words : present;

    /// <summary>Races hand special items only to those who have come far enough.</summary>
    static bool isUsable => BusinessManager.Instance._ladderBiz.isHasSpecialItem();

    void onclick(PropType id)
    {
        // The tip does not end the click: an owned item is still marked as chosen, and only buying
        // stops further down.
        if (!isUsable) CommonViewManager.Instance.showTip(text(CommonDao.UNLOCK_TIP_ESPECIAL_ITEM));
        if (wallet[id] != 0)
        {
            state._curId = id;
            refreshView();
            return;
        }
        // What cannot be used yet is not sold.
        if (!isUsable) return;
        // Gold equal to the price is enough. A bought item is not chosen by that: _curId stays,
        // and the next click on it finds a count of 1 and chooses it.
        if (rowOf(id) is { } row && wallet[PropType.GOLD] >= row.price) buy(id, row.price);
        else
        {
            CommonViewManager.Instance.showTip(text(CommonDao.ROLE_GOLD_TIP), false);
            StoreView.open(StoreView.StorePage);
        }
        // Reaches refreshView through onReceive, so the new count and gold appear after a
        // purchase.
        EventCenter.Instance.send(ViewId.SUPPLY, ViewEventConstant.SUPPLY_REFRESH);
    }

    /// <summary>
    /// The caller must have checked the gold. With 100 gold and a price of 30, 70 is left and the
    /// item's count goes from 0 to 1.
    /// </summary>
    static void buy(PropType id, int price)
    {
        wallet.Change(PropType.GOLD, -price);
        wallet.Change(id, 1);
        AudioManager.Instance.play(AudioManager.SOUND_PROSIT_GET);
        LobbyBar.Refresh();
    }

    /// <summary>Stays open behind the wait: the race closes it.</summary>
    static void startGame() => EventCenter.Instance.send(ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_START);

    public override void onReceive(ViewEvent e)
    {
        if (e._eventType == ViewEventConstant.SUPPLY_REFRESH && _viewObj.IsAlive()) refreshView();
        base.onReceive(e);
    }

    public override void close()
    {
        // The lobby hid its advert when it opened this view, and this event brings it back.
        EventCenter.Instance.send(ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_SHOWADD);
        base.close();
    }
}
