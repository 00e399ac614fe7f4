/*
 * Shows the first award entry of the ladder's reward: scores, a description and up to three items.
 * init collects the three slots before refresh fills them, because refresh works on those lists.
 * Ordinary awards go through iconOf and show a count; types below zero are prizes, which showPrize
 * puts in the last slot with their name. Both buttons only close the view.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>What the last ladder season brought: the old score, the new one, and up to three awards.</summary>
[View(ViewConstant.ViewId.MAIN_MASSAGE)]
public sealed class PopMessage : PopUpBaseView
{
    const int Slots = 3;
    /// <summary>Real things lie askew, in the last place.</summary>
    const float PrizeAngle = 50;
    /// <summary>
    /// {0} is the player's name, {1} the start score and {2} the end score.
    /// </summary>
    const string Scores = "<color=yellow>“{0}”</color>  上赛季积分为:  <color=yellow>“{1}”</color>        本赛季重置为: <color=yellow>“{2}”</color>";

    /// <summary>
    /// Index 0 in both lists is Item1 of the prefab and index 2 is Item3; the two must stay in
    /// step.
    /// </summary>
    readonly List<Text> _textMap = [];
    readonly List<Image> _iconMap = [];
    Text _info = null!, _infoDown = null!;
    AwardInfo? _awardInfo;

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Award/Message");
        (_info, _infoDown) = (find<Text>("Info/Tip"), find<Text>("Info/TipDown"));
        listen("Button", accept);
        listen("Close", accept);
        initTransform();
        refresh();
    }

    void initTransform()
    {
        for (int slot = 1; slot <= Slots; slot++)
        {
            _textMap.Add(find<Text>($"Info/Item{slot}/Num"));
            _iconMap.Add(find<Image>($"Info/Item{slot}/ItemIcon"));
        }
    }

    void refresh()
    {
        // An icon's parent is its whole slot, and the parent's Active flag also tells freeFrom
        // which slots are taken.
        foreach (var icon in _iconMap) icon.Node.Parent!.Active = false;
        _awardInfo = EntityManager.Instance._ladderEntity._reward?._awardInfo.FirstOrDefault();
        _infoDown.Node.Active = true;
        if (_awardInfo == null) return;
        int slot = 0;
        foreach (var (type, count) in _awardInfo._awardMap.Take(Slots))
        {
            if (type < 0) showPrize(type);
            else showAward(freeFrom(slot), iconOf(type), $"{count}");
            // Counts entries, not filled slots: a prize missing from the table still uses up a
            // number.
            slot++;
            _info.text = string.Format(Scores, Text.Plain(EntityManager.Instance._userEntity._name), _awardInfo.start, _awardInfo.end);
            _infoDown.text = _awardInfo.des;
        }
    }

    /// <summary>Its own place, or the first free one where a prize lies already.</summary>
    int freeFrom(int slot) => _iconMap[slot].Node.Parent!.Active ? _iconMap.FindIndex(static icon => !icon.Node.Parent!.Active) : slot;

    void showPrize(PropType type)
    {
        // A prize type that the table lacks is skipped and its slot stays hidden.
        if (!DaoManager.Instance._propDao._propMap.TryGetValue(type, out var prize)) return;
        showAward(Slots - 1, BusinessManager.Instance._userBiz.getSprite(type), prize._name);
        _iconMap[^1].Node.LocalAngles = new(0, 0, PrizeAngle);
        // The description gives way to the prize; refresh still sets its text, but the node stays
        // hidden.
        _infoDown.Node.Active = false;
    }

    void showAward(int slot, Sprite? icon, string text)
    {
        (_iconMap[slot].Sprite, _textMap[slot].text) = (icon, text);
        _iconMap[slot].Node.Parent!.Active = true;
    }

    static Sprite? iconOf(PropType type)
    {
        var (tables, id) = (DaoManager.Instance, BusinessManager.Instance._payBiz.getCarOrRoleId(type));
        (string atlas, string name) = type switch
        {
            PropType.ROLE_SHL or PropType.ROLE_ZYX or PropType.ROLE_LZX or PropType.ROLE_GIRL
                => (TextureAtlasManager.AILAS_ROLE_UI_PATH, tables._roleDao._roleList.Find(role => role._roleId == id)?._roleNameImg + ".png"),
            _ when tables._propDao.carOf(type) is { } car => ("UI/Texture/Pay/pay", tables._mountDao._playerls[car._carId]._carIcon + ".png"),
            PropType.CAR_SCROLL => ("UI/Texture/MainScene/Main/mainViewUI", "zhuJie_zuHeKa.png"),
            _ => (TextureAtlasManager.PROP_PATH, tables._propDao._propMap.GetValueOrDefault(type)?._icon ?? ""),
        };
        // A type without an entry in the prop table ends with an empty name and gets no sprite,
        // though its count is still shown.
        return name.Length > 0 ? TextureAtlasManager.Instance.loadAtlasSprite(atlas, name) : null;
    }

    void accept() => close();
}
