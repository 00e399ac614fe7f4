/*
 * Shows twelve parts and lets the player draw one for nothing, for a scroll or for mod points.
 * checkUseProp() picks the way to pay, lottery() sends the request, and the server's answer
 * reaches lotteryCallBack() through onReceive(). From then on onUpdate() moves the light with
 * step() until it may halt on the prize, where stop() shows the award, tells the garage, works out
 * the next price and resets the run. _isbegin holds the whole together: while it is set, neither a
 * new draw nor the close button does anything.
 */
using static Overdrift.Tables.ModConstant;
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>
/// Another way to the parts of the boxes: a light runs round all twelve and stops at the one that the server has drawn.
/// It takes the parts box's place; no screen of the game opens it.
/// </summary>
public sealed class LotteryView : PopUpBaseView
{
    public enum lotterType { free, mod, scoll }

    const int _count = 12;
    /// <summary>Steps of the light: until it slows down, and from there until it may stop.</summary>
    const int _cycle = 50, _cycleAdd = 20;
    /// <summary>Frames by which each step is shorter than the one before, or longer; the last one before the prize takes longest.</summary>
    const float _acc = 0.25f, _cutDownAcc = 0.5f, _endLapAcc = 2.6f;
    /// <summary>
    /// Frames to wait between steps: a step comes once _timer exceeds this, so 5 means every sixth
    /// frame and 1 every second.
    /// </summary>
    const float _initSpeed = 5, _maxSpeed = 1;
    /// <summary>Ticks that follow each other faster are one noise.</summary>
    const float TickPause = 0.02f;

    readonly List<Node> _itemList = [];
    readonly Node _marker;
    /// <summary>
    /// _index is the slot that the light enters next, not the one it is on. _prize is a slot from 0
    /// to 11, or -1 before the first draw.
    /// </summary>
    int _prize = -1, _index, _times, _lotteryCost;
    float _speed = _initSpeed, _timer, _audioTimer, _audioTempTimer;
    bool _isbegin;
    lotterType _lotteryType;
    ModData? _lotteryData;

    static ModBiz rules => BusinessManager.Instance._modBiz;
    static DaoManager tables => DaoManager.Instance;
    static Wallet wallet => EntityManager.Instance._userEntity._propMap;

    public LotteryView()
    {
        _viewID = ViewConstant.ViewId.LOTTERY;
        bindTarget("UI/Prefab/MainScene/Garage/LotteryView");
        _marker = _viewObj.Need("Lottery/Index")!;
        listen("Lottery/CloseBtn", closeView);
        listen("Lottery/LotteryBtn", lottery);
        var parts = rules.getAllModData();
        // Needs at least twelve parts. The slots enter _itemList in this order, and a part's
        // _lotteryIndex is later used to look up its slot there.
        for (short slot = 0; slot < _count; slot++) fill(_viewObj.Need($"Lottery/LotteryItem{slot}")!, parts[slot]);
        rules.shuffleBoxes();
        checkUseProp();
    }

    void fill(Node slot, ModData part)
    {
        slot.Need("Image")!.Get<Image>()!.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_GARAGE_UI_PATH_MOD, part._icon + ".png");
        slot.Need("Name")!.Get<Text>()!.text = part._text;
        if (rules.isOwnOneMod(part._modType, part._modID)) grey(slot);
        _itemList.Add(slot);
    }

    static void grey(Node slot) => ShaderManager.Instance.openGrayEffect(slot, true);

    // ---- The price ----------------------------------------------------------------------------------------------------

    void checkUseProp()
    {
        // The order matters: a full collection ends the draws, the first part is free, then a
        // scroll is used before mod points. The price in points is looked up by the number of
        // parts already won.
        if (rules.isOwnAllMod())
        {
            showPrice(null, "抽奖次数已经用完");
            close(find<Button>("Lottery/LotteryBtn"));
        }
        else if (rules.getModByLottery() == 0)
        {
            _lotteryType = lotterType.free;
            showPrice(null, "免费");
        }
        else if (wallet[PropType.EXTRACT_SCROLL] > 0)
        {
            _lotteryType = lotterType.scoll;
            showPrice(PropType.EXTRACT_SCROLL, "1");
        }
        else
        {
            (_lotteryType, _lotteryCost) = (lotterType.mod, tables._lotteryDao._lotteryDataDir[(short)rules.getModByLottery()]);
            showPrice(PropType.MOD, Amount.Of(_lotteryCost));
        }
    }

    static void close(Button button)
    {
        ShaderManager.Instance.openGrayEffect(button.Node, true);
        button.Interactable = false;
    }

    void showPrice(PropType? currency, string price)
    {
        var text = find<Text>("Lottery/LotteryBtn/Value");
        (text.Icon, text.text) = (currency is { } type ? BusinessManager.Instance._userBiz.getSprite(type)!.Drawing : "", price);
    }

    // ---- Drawing ------------------------------------------------------------------------------------------------------

    void lottery()
    {
        if (_isbegin) return;
        // A refused scroll matches no case and does nothing, while refused mod points fall through
        // to the second mod case, which shows the tip.
        switch (_lotteryType)
        {
            case lotterType.free: ask(BuyType.FREE); break;
            case lotterType.scoll when rules.lotteryBySroll(): ask(BuyType.EXTRACT_SCROLL); break;
            case lotterType.mod when rules.lotteryMod(_lotteryCost): ask(BuyType.MOD); break;
            case lotterType.mod: CommonViewManager.Instance.showTip(CommonDao.MOD_MONEY_NOT); break;
        }
    }

    static void ask(BuyType paid) => NetworkManager.Instance._tcp!._carHandler.sendLotteryReq((int)paid);

    public override void onReceive(ViewEvent e)
    {
        if (e._eventType == ViewEventConstant.LOTTERY_RESPONSE)
            lotteryCallBack((ModType)e._bundleData.GetInt(EventDataKey.MOD_TYPE), (short)e._bundleData.GetInt(EventDataKey.MOD_ID));
    }

    /// <summary>The part is the player's at once; the light only tells of it.</summary>
    void lotteryCallBack(ModType type, short id)
    {
        _lotteryData = rules.getModDataByTypeAndId(type, id)!;
        (_prize, _isbegin) = (_lotteryData._lotteryIndex, true);
        // Won before the light starts, so the check below already counts this part and can shut
        // the button at once; the price text waits for stop().
        rules.winMod(_lotteryData);
        if (rules.isOwnAllMod()) close(find<Button>("Lottery/LotteryBtn"));
    }

    // ---- The light ----------------------------------------------------------------------------------------------------

    public override void onUpdate()
    {
        base.onUpdate();
        // While no draw runs, the first test ends the line and _timer does not count.
        if (!_isbegin || ++_timer <= _speed) return;
        _timer = 0;
        // Both start at 0 and advance together, so _index is _times modulo 12. The first chance to
        // stop is at 71 steps, on slot 11; a prize in slot 10 needs eleven more.
        if (_times > _cycle + _cycleAdd && _index == _prize) stop();
        else step();
    }

    void step()
    {
        // The wait falls from 5 to 1 in 16 steps and is held there by the Math.Max below. Step 50
        // leaves it alone; the next 20 add 0.5 each, which makes 11.
        if (_times < _cycle) _speed -= _acc;
        else if (_times > _cycle) _speed += _times > _cycle + _cycleAdd && (_index + 1) % _count == _prize ? _endLapAcc : _cutDownAcc;
        _speed = Math.Max(_speed, _maxSpeed);
        _marker.LocalPosition = _itemList[_index].LocalPosition;
        tick();
        _times++;
        _index = (_index + 1) % _count;
    }

    void tick()
    {
        // The test for zero lets the very first tick sound, when the difference is zero too.
        if (_audioTimer == 0 || _audioTimer - _audioTempTimer >= TickPause)
        {
            AudioManager.Instance.play(AudioManager.SOUND_LOTTERY);
            _audioTempTimer = _audioTimer;
        }
        _audioTimer += Clock.Delta;
    }

    void stop()
    {
        var won = _lotteryData!;
        // The dictionary carries the part's ID where an amount would stand, and IS_MOD marks it as
        // a part.
        ViewManager.Instance.getView(ViewConstant.ViewId.GAIN_PROP_AWARD,
            (Bundle.defaultKey, new Dictionary<PropType, int> { [(PropType)(int)won._modType] = won._modID }), (EventDataKey.IS_MOD, true));
        // step() has only brought the light to the slot before the prize; this makes the last
        // move.
        _marker.LocalPosition = _itemList[_prize].LocalPosition;
        grey(_itemList[_prize]);
        find<Text>("Lottery/rewardBG/Des").text = won._text;
        checkUseProp();
        EventCenter.Instance.send(ViewConstant.ViewId.GARAGE, ViewEventConstant.GARAGE_UPDATE_MODMODEL, (Bundle.defaultKey, won));
        (_isbegin, _times, _index, _speed, _lotteryData) = (false, 0, 0, _initSpeed, null);
    }

    void closeView()
    {
        // Leaving in mid-run would cut off stop(), which shows the award and updates the garage.
        if (_isbegin) return;
        close();
        EventCenter.Instance.send(ViewConstant.ViewId.GARAGE, ViewEventConstant.GARAGE_LOTTERY_CLOSE);
    }
}
