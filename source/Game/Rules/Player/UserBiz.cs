using static Overdrift.Tables.AchievementConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>What goes into the wallet and out of it, and the player's own settings. Whoever takes something has checked that it is there.</summary>
public sealed class UserBiz
{
    static UserEntity user => EntityManager.Instance._userEntity;
    static UserDao store => DaoManager.Instance._userDao;

    public void addGold(int gold)
    {
        addProp(PropType.GOLD, gold);
        countIncome(PropType.GOLD, gold);
    }

    public void useGoldMoney(int gold) => useProp(PropType.GOLD, gold);

    public void addModMoney(int mod)
    {
        addProp(PropType.MOD, mod);
        countIncome(PropType.MOD, mod);
    }

    public void useModMoney(int mod) => useProp(PropType.MOD, mod);
    public void addClipMoney(int clip) => addProp(PropType.CLIP, clip);
    public void useClipMoney(int clip) => useProp(PropType.CLIP, clip);
    public void addWheelScroll(int num) => addProp(PropType.WHEEL_SCROLL, num);
    public void addExtractScroll(int num) => addProp(PropType.EXTRACT_SCROLL, num);

    public void addProp(PropType type, int num) => user._propMap.Change(type, num);
    public void useProp(PropType type, int num) => addProp(type, -num);

    public void addProp(Dictionary<PropType, int>? props)
    {
        if (props == null) return;
        foreach (var (type, count) in props)
        {
            user._propMap.Change(type, count);
            countIncome(type, count);
            if (type == PropType.ROLE_GIRL) BusinessManager.Instance._roleBiz.gainRole(LimitedRole);
        }
    }

    /// <summary>The driver who comes as a gift.</summary>
    const byte LimitedRole = 3;

    // The wallet saves itself.
    public void gainPropAndSave(Dictionary<PropType, int>? props) => addProp(props);
    public void saveProp() => store.saveProp();

    static void countIncome(PropType type, int count)
    {
        var statistics = EntityManager.Instance._statisticsEntity;
        if (type == PropType.GOLD)
        {
            statistics._gold += count;
            DaoManager.Instance._statisticsDao.SaveData(TaskType.KEY_Gold);
        }
        else if (type == PropType.MOD)
        {
            statistics._modMoney += count;
            DaoManager.Instance._statisticsDao.SaveData(TaskType.KEY_ModMoney);
        }
    }

    public bool isUnFirstGame() => store.isKnownPlayer();
    public void openedGame() => store.saveOpenedGame(true);

    /// <summary>The test for this licence was passed. Nobody falls back by passing an older one again.</summary>
    public void upgradeLicense(byte level)
    {
        if (level <= user._licenseLevel || level > UserDao.TopLicense) return;
        user._licenseLevel = level;
        store.saveLicenseLevel();
    }

    public void openSound(bool isOpen)
    {
        user._isOpenSound = isOpen;
        store.saveSoundState();
    }

    public void changeOperateMode(int operateMode)
    {
        user._operateMode = operateMode;
        store.saveOperateMode();
    }

    /// <summary>The name that the player has chosen.</summary>
    public void savePlayerName(string name)
    {
        user._name = name;
        store.savePlayerName();
    }

    /// <summary>Faces come from the player's login: a chosen one is not kept.</summary>
    public void saveHead(int headId) { }

    public string getHeadSpriteName(int headId) => store._head.FindLast(head => head._id == headId)?._pictureName ?? "";

    public Sprite? getSprite(PropType type)
        => TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.PROP_PATH, DaoManager.Instance._propDao._propMap[type]._icon);

    /// <summary>"code,count;code,count"</summary>
    public Dictionary<PropType, int> getPropMap(string propStr) => QVParseUtil.parseDictionary<PropType, int>(propStr);

    /// <summary>All maps added up, in the order in which their props first appear.</summary>
    public Dictionary<PropType, int> combinePropMap(params Dictionary<PropType, int>[] maps)
    {
        var sum = new Dictionary<PropType, int>();
        foreach (var map in maps)
            foreach (var (type, count) in map) sum[type] = sum.GetValueOrDefault(type) + count;
        return sum;
    }

    /// <summary>A login on the web succeeded.</summary>
    public void updateUser(LoginRoot root)
    {
        (user.uid, user.session_key) = (root.user.uid, root.session_key);
        (user._name, user.headURL) = (root.user.nickname, root.user.imageurl);
    }

    /// <summary>The server knows better what the player has.</summary>
    public void updatePropMap(BasicCurrencyRespMsg msg)
    {
        var wallet = user._propMap;
        wallet.Show(PropType.GOLD, amount(msg.gold));
        wallet.Show(PropType.MOD, amount(msg.refit));
        wallet.Show(PropType.DIAMOND, amount(msg.diamond));
        wallet.Show(PropType.CLIP, amount(msg.clip));
        wallet.Show(PropType.EXTRACT_SCROLL, amount(msg.extractScrp));
        wallet.Show(PropType.WHEEL_SCROLL, amount(msg.wheelScroll));
        wallet.Show(PropType.WEEK_CARD, amount(msg.weekCard));
        wallet.Show(PropType.MONTH_CARD, amount(msg.monthCard));
        wallet.Show(PropType.ITEM_GHOST, amount(msg.ghost));
        wallet.Show(PropType.ITEM_RAGE, amount(msg.rage));
        wallet.Show(PropType.ITEM_BOSSY, amount(msg.bossy));
    }

    static int amount(ulong count) => (int)Math.Min(count, int.MaxValue);

    /// <summary>By how much the player's cards and driver raise the gold of races. Of two cards the better one counts.</summary>
    public float getGlodAddRatio()
    {
        var (texts, cards) = (DaoManager.Instance._commonDao, EntityManager.Instance._payEntity);
        float ratio = 1;
        if (cards._monthCardEntity._isBuy) ratio += texts.Number(CommonDao.MONTH_CARD_GOLD_ADD);
        else if (cards._weekCardEntity._isBuy) ratio += texts.Number(CommonDao.WEEK_CARD_GOLD_ADD);

        return ratio + BusinessManager.Instance._roleBiz.getGoldRatio();
    }
}
