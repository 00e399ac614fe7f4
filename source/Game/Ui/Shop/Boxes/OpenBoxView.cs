using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>
/// The parts box: buy one, open it, see what is still in it. The garage's way back closes it. Ready, opening, opened and ready
/// again: which buttons are there says where one is.
/// </summary>
[View(ViewConstant.ViewId.LOTTERY)]
public sealed class OpenBoxView : PopUpBaseView
{
    public delegate void LotteryAmHandler();

    const string Chest = "BG/Box/BoxShow/BoxPos/Effect_Item_Chest", Model = $"{Chest}/Mod_Effect_Chest";
    const string Complete = "零件已经集齐";
    const string Shut = "Shut", Opening = "Take 001";
    /// <summary>The share of the clip after which the part counts as seen.</summary>
    const float Seen = 0.9f;
    /// <summary>The box's picture, and how much finer it is drawn for smooth edges.</summary>
    const int PictureSize = 512, Finer = 2;
    const int CardsInRow = 3, CardLeft = 148, CardTop = 122, CardWidth = 112, CardHeight = 102;

    readonly Dictionary<ModData, LotteryItem> _lotteryItemDic = [];
    /// <summary>Sparks from within as the lid flies open; and those that come with the jump.</summary>
    Node[] openSparks = null!, jumpSparks = null!;
    Node _buyBtn = null!, _againBtn = null!, _lotteryBtn = null!, _reminder = null!, _fingerAm = null!, _box = null!;
    Image _reward = null!;
    Animator _openAm = null!;
    ModData? _lotteryData;
    bool _isOpening;

    static ModBiz rules => BusinessManager.Instance._modBiz;
    static DaoManager tables => DaoManager.Instance;
    static int scrolls => EntityManager.Instance._userEntity._propMap[PropType.EXTRACT_SCROLL];
    static int partsLeft => _total - rules.getModByLottery();
    static int _total => tables._modDao.BoxParts.Count();

    // ---- Opening the screen -------------------------------------------------------------------------------------------

    public override void init()
    {
        rules.shuffleBoxes();
        bindTarget("UI/Prefab/MainScene/Garage/OpenBoxView");
        _viewObj.SiblingIndex = 0;
        (_buyBtn, _againBtn, _reminder) = (_viewObj.Need("BG/BuyBtn")!, _viewObj.Need("BG/AgainBtn")!, _viewObj.Need("BG/Reminder")!);
        (_lotteryBtn, _fingerAm, _box) = (_viewObj.Need("BG/RawImage/lotteryBtn")!, _viewObj.Need("BG/RawImage/Finger")!, _viewObj.Need("BG/Box")!);
        _reward = find<Image>("BG/Box/BoxShow/BoxPos/Reward/reward");
        _openAm = find<Animator>(Model);
        openSparks = nodes($"{Model}/Bone007/Object017/ParticleSystem7", $"{Chest}/ParticleSystem6");
        jumpSparks = nodes($"{Chest}/ParticleSystem2", $"{Chest}/ParticleSystem8", $"{Chest}/ParticleSystem9");
        listen("BG/BuyBtn", buyBtnOnClick);
        listen("BG/AgainBtn", againBtnOnClick);
        listen("BG/RawImage/lotteryBtn", lotteryBtnOnClick);
        _lotteryBtn.Get<Button>()!.Refused += lotteryBtnOnClick;

        checkBuy();
        takePicture();
        ILotteryBoxAm box = find<LotteryBoxAm>(Model);
        box.setDelete(setAmCallBack);
        box.setAwardDelete(awardAmCallBack);
        _lotteryBtn.Active = scrolls > 0;
        _fingerAm.Active = scrolls > 0 && partsLeft > 0;
        initLotteryItem();
        setModTime();
        showWayBack();
    }

    Node[] nodes(params string[] paths) => Array.ConvertAll(paths, path => _viewObj.Need(path)!);

    void takePicture()
    {
        var camera = find<Camera>("BG/Box/BoxShow/Camera");
        find<RawImage>("BG/RawImage").Texture = camera.Target = new RenderTarget(PictureSize * Finer, PictureSize * Finer);
        camera.Enabled = true;
    }

    void initLotteryItem()
    {
        var pool = _viewObj.Need("BG/RewardPool")!;
        var parts = rules.getAllModData();
        for (short k = 0; k < parts.Count; k++)
        {
            var part = parts[k];
            var card = _lotteryItemDic[part] = new(part, new(CardLeft + CardWidth * (k % CardsInRow), CardTop - CardHeight * (k / CardsInRow), 0), pool);
            if (rules.isOwnOneMod(part._modType, part._modID)) card.setGray();
        }
    }

    /// <summary>Over the garage the bar leads back. Elsewhere a button of the screen's own does.</summary>
    void showWayBack()
    {
        listen("BG/BackBtn", close);
        var views = ViewManager.Instance;
        _viewObj.Need("BG/BackBtn")!.Active = !views.hasView(ViewConstant.ViewId.RESOURCE_BAR) || !views.hasView(ViewConstant.ViewId.GARAGE);
    }

    void setModTime() => find<Text>("BG/RewardPool/Lotteryinfo").text = $"未获得改装件x{partsLeft}";

    /// <summary>Without a box the way on is to buy one.</summary>
    void setLotteryTime()
    {
        find<Text>("BG/Icon/Text").text = Amount.Times(scrolls);
        _lotteryBtn.Get<Button>()!.Interactable = scrolls > 0;
    }

    // ---- Buying a box -------------------------------------------------------------------------------------------------

    void checkBuy()
    {
        showOffer();
        _againBtn.Active = false;
        setLotteryTime();
    }

    void showOffer()
    {
        bool isSoldOut = rules.isBoxSoldOut();
        (_buyBtn.Active, _reminder.Active) = (!isSoldOut, isSoldOut);
        if (isSoldOut)
        {
            bool isComplete = partsLeft == 0;
            _reminder.Need("Text")!.Get<Text>()!.text = isComplete ? Complete : "箱子已经卖完";
            // Alone, it stands below the box.
            if (isComplete) _reminder.LocalPosition = _reminder.LocalPosition with { X = _againBtn.LocalPosition.X };
            return;
        }
        int cost = rules.getBoxPrice();
        var price = find<Text>("BG/BuyBtn/Price");
        (price.Icon, price.text) = cost == 0 ? ("", "免费(free)") : ("i-modpoint", Amount.Times(cost));
    }

    void buyBtnOnClick()
    {
        if (rules.buyBox())
        {
            LobbyBar.Refresh();
            checkBuy();
            _lotteryBtn.Active = _fingerAm.Active = true;
            AudioManager.Instance.play(AudioManager.SOUND_PUTBOX);
            return;
        }
        StoreView.open(StoreView.StorePage);
        CommonViewManager.Instance.showTip(CommonDao.MOD_MONEY_NOT);
    }

    // ---- Opening it ---------------------------------------------------------------------------------------------------

    /// <summary>The part is the player's from here on, whatever becomes of the show.</summary>
    void lotteryBtnOnClick()
    {
        int owned = rules.getModByLottery();
        if (_isOpening) return;
        if (rules.openBox() is not { } won)
        {
            CommonViewManager.Instance.showTip(partsLeft == 0 ? Complete : "先买一箱零件吧");
            return;
        }
        _lotteryData = won;
        _openAm.Play(Opening);
        _isOpening = true;
        tellGarage(owned);
        setLotteryTime();
        setModTime();
        _buyBtn.Active = _reminder.Active = _lotteryBtn.Active = _fingerAm.Active = false;
        _againBtn.Active = true;
        find<Text>("BG/AgainBtn/Text").text = partsLeft == 0 ? "完成" : "再来一箱";
        _againBtn.Get<Button>()!.Interactable = false;
        show(jumpSparks, true);
    }

    /// <summary>It shows the part on its list; the first two are the ones that lessons point at.</summary>
    void tellGarage(int ownedBefore)
    {
        if (ownedBefore == 0) EventCenter.Instance.send(ViewConstant.ViewId.GARAGE, ViewEventConstant.GARAGE_LOTTERY_FIRSTMOD);
        else if (ownedBefore == 1) EventCenter.Instance.send(ViewConstant.ViewId.GARAGE, ViewEventConstant.GARAGE_LOTTERY_SECONDMOD);
        EventCenter.Instance.send(ViewConstant.ViewId.GARAGE, ViewEventConstant.GARAGE_UPDATE_MODMODEL, (Bundle.defaultKey, _lotteryData));
    }

    static void show(Node[] sparks, bool isShown)
    {
        foreach (var spark in sparks) spark.Active = isShown;
    }

    void setAmCallBack()
    {
        show(openSparks, true);
        AudioManager.Instance.play(AudioManager.SOUND_ITEM_PICK_UP);
    }

    void awardAmCallBack()
    {
        _reward.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_GARAGE_UI_PATH_MOD, _lotteryData!._iconName + ".png");
        _reward.Node.Need("What")!.Get<Text>()!.text = _lotteryData._text;
        _reward.Node.Need("Gain")!.Get<Text>()!.text = gain(_lotteryData);
        _reward.Node.Active = true;
        AudioManager.Instance.play(AudioManager.SOUND_PROSIT_GET);
    }

    /// <summary>What the part would make of the player's car.</summary>
    static string gain(ModData part)
    {
        var (cars, car) = (BusinessManager.Instance._mountBiz, EntityManager.Instance._mountEntity.getLastCar());
        if (!part._garagePrefabDic.ContainsKey(car._carID)) return "";
        var fitted = new CarInfo { _carID = car._carID, _modIds = car._modIds.cloneSelf() };
        fitted._modIds.Set(part._modType, part._modID);
        float more = cars.garageViewCarInfo(fitted) - cars.garageViewCarInfo(car);
        return more > 0 ? $"装上后 PR +{more:0}" : "";
    }

    /// <summary>However long a frame lasts: a clip that has ended counts on.</summary>
    public override void onUpdate()
    {
        base.onUpdate();
        if (!_isOpening || _openAm.Progress < Seen) return;
        _isOpening = false;
        _lotteryItemDic[_lotteryData!].setGray();
        _againBtn.Get<Button>()!.Interactable = true;
    }

    // ---- Once more ----------------------------------------------------------------------------------------------------

    void againBtnOnClick()
    {
        _againBtn.Active = false;
        showOffer();
        bool isComplete = partsLeft == 0;
        _lotteryBtn.Active = !isComplete;
        show(openSparks, false);
        show(jumpSparks, false);
        _reward.Node.Active = false;
        _fingerAm.Active = scrolls > 0 && !isComplete;
        _openAm.Play(Shut);
        if (isComplete) startCoroutine(waitForFixedUpdate());
    }

    /// <summary>An empty box lies still, and shut.</summary>
    IEnumerator<object?> waitForFixedUpdate()
    {
        yield return Wait.NextStep;
        if (_openAm.IsAlive()) _openAm.Enabled = false;
    }

    // ---- Hidden and closed --------------------------------------------------------------------------------------------

    public override void onReceive(ViewEvent e)
    {
        if (e._eventType == ViewEventConstant.GARAGE_LOTTERY_BOX_CLOSE) close();
        else if (e._eventType == ViewEventConstant.GARAGE_LOTTERY_BOX_HIDE)
        {
            _box.Active = false;
            // Shown again, what flew up with the jump would fly up once more.
            show(jumpSparks, false);
        }
        else if (e._eventType == ViewEventConstant.GARAGE_LOTTERY_BOX_SHOW)
        {
            _box.Active = true;
            countBoxes();
        }
    }

    /// <summary>Rewards may have brought some meanwhile: they can be opened, and the next one costs more.</summary>
    void countBoxes()
    {
        setLotteryTime();
        if (_againBtn.Active) return;
        showOffer();
        if (scrolls > 0 && partsLeft > 0) _lotteryBtn.Active = _fingerAm.Active = true;
    }

    public override void close()
    {
        base.close();
        EventCenter.Instance.send(ViewConstant.ViewId.GARAGE, ViewEventConstant.GARAGE_LOTTERY_CLOSE);
    }
}
