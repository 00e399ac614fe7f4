namespace Overdrift.Game;

/// <summary>
/// What fingers, keys and gamepad ask for, kept until the race reads it. Of two held directions the later one counts.
/// Keys: arrows or A D steer, Space, Down or S drifts, Up or W fires the nitro; with items Up or W and Down or S use the slots.
/// R puts the car back, C changes the camera, Escape pauses.
/// </summary>
public sealed partial class FirRacingViewBase
{
    /// <summary>What trembles at the edge is still held until it falls below the second.</summary>
    const float StickPushed = 0.35f, StickLetGo = 0.25f, TriggerPulled = 0.3f, TriggerLetGo = 0.2f;
    const int LeftSlot = 0, RightSlot = 1, NoSlot = -1;

    /// <summary>0 when released; otherwise higher than the other one when pressed later.</summary>
    int _carLeft, _carRight;
    bool _isAcc, reset, isAuto;
    int _useItemId;
    bool leftHeld, rightHeld, brakeHeld, wasInMenu;

    /// <summary>By keys or gamepad, and not by the buttons on the screen.</summary>
    internal bool _drivesByKeys { get; private set; } = !Input.UsesFingers;

    /// <summary>The race's menu, once it was made.</summary>
    internal PopRacePauseView? _menu;

    public int _carDir { get; private set; }
    public bool _isDirt { get; private set; }
    public bool _isPause { get; private set; }
    public bool _isExitGame { get; set; }

    public bool isAcc => take(ref _isAcc, false);
    public int useItemId => take(ref _useItemId, NoSlot);
    public bool resetDir() => take(ref reset, false);

    /// <summary>True once for each press, or every further special item would fire by itself.</summary>
    public bool isUseSpecialItem { get => take(ref field, false); set; }

    static T take<T>(ref T request, T none)
    {
        var asked = request;
        request = none;
        return asked;
    }

    public void setGamePause(bool pause) => _isPause = pause;
    public void startGame() => setGamePause(false);

    // ---- Buttons ----------------------------------------------------------------------------------------------------

    public void setDefaultDelegate()
    {
        click(onClickSet, _setButton, _setBtn);
        click(onClickReset, _reSetButton, _reSetBtn);
        if (Kind.HasItems)
        {
            press(_itemLeftButton, () => use(_itemLeftButton!, LeftSlot));
            press(_itemRightButton, () => use(_itemRightButton!, RightSlot));
        }
        else
        {
            press(_accLeftButton, onClickAccBtn);
            press(_accRightButton, onClickAccBtn);
        }
        click(onClickCameView, _cameraViewButton, _cameraViewBtn);
        press(_autoDriveBtn, null, onClickAutoCameView);
        press(_brakeLeftButton, onClickDownBrake, onClickUpBrake);
        press(_brakeRightButton, onClickDownBrake, onClickUpBrake);
        press(_driftLeftButton, onClickDownDriftLeft, onClickUpDriftLeft);
        press(_driftRightButton, onClickDownDriftRight, onClickUpDriftRight);
        press(_dirLeftButton, onClickDownLeft, onClickUpDirLeft);
        press(_dirRightButton, onClickDownRight, onClickUpDirRight);
    }

    static void click(Action action, params ReadOnlySpan<Button> buttons)
    {
        foreach (var button in buttons) UIHelper.addListener(button, action);
    }

    static void press(Button? button, Action? down, Action? up = null)
    {
        if (button == null) return;
        if (down != null) UIHelper.BindButtonEvent(button, (int)TouchKind.Down, _ => down());
        if (up != null) UIHelper.BindButtonEvent(button, (int)TouchKind.Up, _ => up());
    }

    /// <summary>A ranked race goes on behind the menu. Once a race is decided there is nothing left to stop.</summary>
    void onClickSet()
    {
        if (_isDecided) return;
        AudioManager.Instance.play(AudioManager.SOUND_BUTTON);
        if (!Kind.IsRanked) _isPause = true;
        EventCenter.Instance.send(ViewConstant.ViewId.RACEPAUSE, ViewEventConstant.STOP_GAME);
    }

    void onClickReset()
    {
        reset = true;
        AudioManager.Instance.play(AudioManager.SOUND_BUTTON);
    }

    /// <summary>An item that still spins is not there yet.</summary>
    void use(Button slot, int number)
    {
        if (slot.Interactable) onClickItem(number);
    }

    public void onClickItem(int slot) => _useItemId = slot;

    void onClickAccBtn() => _isAcc = true;
    static void onClickCameView() => NotificationCenter.getInstance().notify(Event.CHANGE_CAMERA, null);

    void onClickAutoCameView()
    {
        isAuto = !isAuto;
        NotificationCenter.getInstance().notify(Event.AUTO_DRIVE, isAuto);
        _autoDriveIcon!.Sprite = sign(isAuto ? "biSai_ziDongXuanZhong.png" : "biSai_ziDong.png");
    }

    void onClickDownBrake() => brake(true);
    void onClickUpBrake() => brake(false);

    void brake(bool pressed)
    {
        _isDirt = pressed;
        _brakeLeftIcon.Sprite = _brakeRightIcon.Sprite = sign(pressed ? "biSai_shaCheAnJianAnXia.png" : "biSai_shaCheAnJian.png");
    }

    void onClickDownLeft() => steer(ref _carLeft, _carRight + 1, _dirLeftIcon, "biSai_fangXiangJianAnXia.png");
    void onClickUpDirLeft() => steer(ref _carLeft, 0, _dirLeftIcon, "biSai_fangXiangJian.png");
    void onClickDownRight() => steer(ref _carRight, _carLeft + 1, _dirRightIcon, "biSai_fangXiangJianAnXia.png");
    void onClickUpDirRight() => steer(ref _carRight, 0, _dirRightIcon, "biSai_fangXiangJian.png");

    void onClickDownDriftLeft()
    {
        steer(ref _carLeft, _carRight + 1, _driftLeftIcon, "biSai_piaoYiTuBiaoAnXia.png");
        tapBrake();
    }

    void onClickUpDriftLeft() => steer(ref _carLeft, 0, _driftLeftIcon, "biSai_piaoYiTuBiao.png");

    void onClickDownDriftRight()
    {
        steer(ref _carRight, _carLeft + 1, _driftRightIcon, "biSai_piaoYiTuBiaoAnXia.png");
        tapBrake();
    }

    void onClickUpDriftRight() => steer(ref _carRight, 0, _driftRightIcon, "biSai_piaoYiTuBiao.png");

    static void steer(ref int side, int order, Image icon, string picture) => (side, icon.Sprite) = (order, sign(picture));

    /// <summary>The race reads it once in this frame: that starts a drift.</summary>
    void tapBrake()
    {
        _isDirt = true;
        CoroutineTool.startCoroutine(stopDrift());
    }

    IEnumerator<object?> stopDrift()
    {
        yield return Wait.EndOfFrame;
        _isDirt = false;
    }

    /// <summary>The game comes back from the background, where fingers were lifted unseen.</summary>
    public void cancleClickEventOfDir()
    {
        onClickUpDirLeft();
        onClickUpDirRight();
    }

    // ---- Control modes ----------------------------------------------------------------------------------------------

    void refreshOperateMode() => showBrakes(EntityManager.Instance._userEntity._operateMode == 0);
    public void changeOperateOfFreeMode() => showBrakes(true);
    public void changeOperateOfOneKeyMode() => showBrakes(false);

    /// <summary>Either buttons that brake, or buttons that steer and brake at once.</summary>
    void showBrakes(bool shown)
    {
        _brakeLeftButton.Node.Active = _brakeRightButton.Node.Active = shown;
        _driftLeftButton.Node.Active = _driftRightButton.Node.Active = !shown;
    }

    // ---- Keys and gamepad -------------------------------------------------------------------------------------------

    public void OnUpdate()
    {
        if (_isDestroy) return;
        keyboardControl();
        if (Input.PointerPressed || Input.Fingers.Count > 0) _drivesByKeys = false;
        else _drivesByKeys |= leftHeld || rightHeld || brakeHeld;
    }

    /// <summary>While the menu is open, and in the frame that closes it, keys belong to the menu; the same with a lesson.</summary>
    void keyboardControl()
    {
        bool inMenu = _menu is { isOpen: true }, inLesson = GuideManager.Instance._process is { HoldsRace: true };
        if (!inLesson && (Input.WasPressed(Key.Escape) || Input.WasPressed(PadButton.Start) || inMenu && Input.WasPressed(PadButton.East)))
        {
            if (inMenu) _menu!.goBack();
            else if (_setButton.Node.ActiveInTree) onClickSet();
        }
        bool free = !inMenu && !inLesson && !wasInMenu;
        wasInMenu = inMenu || inLesson;

        float stick = Input.Axis(PadAxis.LeftX);
        if (changes(ref rightHeld, free && (isDown(Key.Right, Key.D, PadButton.Right) || stick > (rightHeld ? StickLetGo : StickPushed))))
        {
            if (rightHeld) onClickDownRight();
            else onClickUpDirRight();
        }
        if (changes(ref leftHeld, free && (isDown(Key.Left, Key.A, PadButton.Left) || stick < -(leftHeld ? StickLetGo : StickPushed))))
        {
            if (leftHeld) onClickDownLeft();
            else onClickUpDirLeft();
        }
        bool brakes = Input.IsDown(Key.Space) || _isSpeed && (Input.IsDown(Key.Down) || Input.IsDown(Key.S)) || Input.IsDown(PadButton.West) || Input.Axis(PadAxis.LeftTrigger) > (brakeHeld ? TriggerLetGo : TriggerPulled);
        if (changes(ref brakeHeld, free && brakes)) _isDirt = brakeHeld;
        if (!free) return;

        bool first = Input.WasReleased(Key.Up) || Input.WasReleased(Key.W) || Input.WasPressed(PadButton.South);
        bool second = Input.WasReleased(Key.Down) || Input.WasReleased(Key.S) || Input.WasPressed(PadButton.East);
        if (_isSpeed) _isAcc |= first;
        else if (first) onClickItem(LeftSlot);
        else if (second) onClickItem(RightSlot);
        if (Input.WasPressed(PadButton.North)) isUseSpecialItem = true;
        if ((Input.WasPressed(Key.R) || Input.WasPressed(PadButton.Back)) && _reSetButton.Node.ActiveInTree) onClickReset();
        if ((Input.WasPressed(Key.C) || Input.WasPressed(PadButton.RightShoulder)) && _cameraViewButton.Node.ActiveInTree) onClickCameView();
    }

    static bool isDown(Key one, Key other, PadButton pad) => Input.IsDown(one) || Input.IsDown(other) || Input.IsDown(pad);

    static bool changes(ref bool held, bool now)
    {
        bool changed = held != now;
        held = now;
        return changed;
    }
}
