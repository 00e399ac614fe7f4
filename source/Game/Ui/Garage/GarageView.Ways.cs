/*
 * Moves the garage between its places and back again. Each step forward sets _returnType, and
 * returnBtnOnClick reads it to choose the step that undoes it. Ways that need the screen covered
 * only start a blink; the callbacks that the black animation makes then move the camera and switch
 * the hall's view, and endBlink, polled each frame, ends it. The other ways act at once. A step
 * forward must be matched in its way back: whatever it hides, locks or creates is restored there.
 */
namespace Overdrift.Game;

/// <summary>The ways between the row of cars, one car near by, its workshop and its tuning.</summary>
public sealed partial class GarageView
{
    /// <summary>
    /// These are names of states in the black animation. blink plays them and endBlink asks for one
    /// by name, so they must match the animator.
    /// </summary>
    const string ToFar = "Am_Black", ToWorkshop = "Am_ModBlack", OutOfWorkshop = "Am_ModOutBlack", ToPart = "Am_ModModelItem";
    const float BarLeaves = 0.2f;

    // ---- Further in

    void nearBtnOnClick()
    {
        if (isMoving) return;
        // The row chooses its next car when it comes to rest: until then this would be another one's workshop.
        _carItemList.Rest();
        showAdvert(true);
        _modBtn.Node.Active = _debugBtn.Node.Active = true;
        showRow(false);
        _carInfoNode.Active = _nearBtn.Node.Active = _useBtn.Node.Active = false;
        rig.cameraFromFarToNear();
        // The rig's own movement counts as moving too, so a back step during this flight is
        // dropped by onReceive.
        rig._isMain = false;
        hall.View = HallView.Workshop;
        _returnType = ReturnType.near;
        _offer.PutAway();
        _carNameBg.Active = true;
        _carName.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_GARAGE_UI_PATH, cars._playerls[_selectCar._carID]._carIcon + ".png");
        _carName.SetNativeSize();
        // IsPutAway is asked after PutAway, and tells that this car has an offer waiting. Such a
        // car cannot be refitted or tuned: the two buttons are switched off, and a press on them
        // brings tellToBuy.
        _modBtn.Interactable = _debugBtn.Interactable = !_offer.IsPutAway;
    }

    void modBtnOnClick()
    {
        if (isMoving) return;
        showModPoints(true);
        showAdvert(false);
        blink(ToWorkshop);
        // Parts are tried on in this copy, while _currentCar keeps the saved ones. leaveWorkshop
        // compares the two to learn whether anything must come off. It is taken before
        // ModModelView is made, which is handed this view.
        _modIdTemp = _currentCar._modIds.cloneSelf();
        _modModView = new(this);
        _carNameBg.Active = false;
        _carInfoNode.Active = true;
        _carInfoModel.setPosition(figuresWorkshop, figuresWorkshopInner);
        _modBtn.Node.Active = _debugBtn.Node.Active = _nearBtn.Node.Active = false;
        showRow(false);
        _returnType = ReturnType.mod;
        rig.setMainRotation(false);
        _offer.PutAway();
    }

    void debugBtnOnClick()
    {
        if (isMoving) return;
        showAdvert(false);
        // The player's hand must not turn the car during tuning; leaveTuning gives it back.
        setRotation(false);
        hall.View = HallView.Tuning;
        _debugView = new(this);
        _returnType = ReturnType.debug;
    }

    /// <summary>The workshop opens its box of parts.</summary>
    internal void openLottery()
    {
        showModPoints(true);
        // lotteryClosed switches the turning on again when the box reports that it has closed.
        setRotation(false);
        ViewManager.Instance.getView(ViewConstant.ViewId.LOTTERY);
        _returnType = ReturnType.lottery;
    }

    /// <summary>However the box was closed, the next step back leaves the workshop.</summary>
    void lotteryClosed()
    {
        setRotation(true);
        // The back button has already set mod before the box reports, and the player may have
        // moved on since. Only a box that closed by itself still finds lottery here.
        if (_returnType == ReturnType.lottery) _returnType = ReturnType.mod;
    }

    // ---- Back

    public void returnBtnOnClick(int eventType)
    {
        switch (_returnType)
        {
            case ReturnType.main: leave(eventType); break;
            case ReturnType.near: goFar(); break;
            case ReturnType.mod: leaveWorkshop(); break;
            case ReturnType.debug: leaveTuning(); break;
            case ReturnType.lottery:
                showModPoints(true);
                _returnType = ReturnType.mod;
                // The garage only asks the box to close. The box's own message then comes in as
                // GARAGE_LOTTERY_CLOSE and runs lotteryClosed.
                EventCenter.Instance.send(ViewConstant.ViewId.LOTTERY, ViewEventConstant.GARAGE_LOTTERY_BOX_CLOSE);
                break;
        }
    }

    void leave(int eventType)
    {
        // Cars that were only looked at do not stay.
        if (rules._mountBiz.compareCarInfo(_selectCar, garage.getLastCar())) hall.changeMainSceneCar(garage.getLastCar());
        // Whoever came from the ladder goes back there, whichever of the two closing events
        // arrived. Otherwise only GARAGE_CLOSE leads to the lobby.
        if (_viewName == EventDataKey.FROM_LADDER)
        {
            hall.View = HallView.Ladder;
            LobbyBar.Tell(ViewEventConstant.RES_BAR_OUT);
            ViewManager.Instance.getView(ViewConstant.ViewId.MANY_PEOPLE_RANK);
        }
        else if (eventType == ViewEventConstant.GARAGE_CLOSE)
        {
            hall.View = HallView.Lobby;
            ViewManager.Instance.getView(ViewConstant.ViewId.MAIN);
            LobbyBar.Tell(ViewEventConstant.RES_BAR_OUT);
            // Delayed by 0.2 so that the bar is told to go out first and only then takes its lobby
            // form.
            EventCenter.Instance.delaySend(new(ViewConstant.ViewId.RESOURCE_BAR, ViewEventConstant.RES_BAR_MAIN), BarLeaves);
        }
    }

    void goFar()
    {
        showAdvert(false);
        // Only starts the way. The animation calls blackAmCallBack, which runs farBtnOnClick for
        // the camera and the row, and endBlink shows the figures at the end.
        blink(ToFar);
        _carInfoModel.setPosition(new(FiguresFar, 0), default);
        _nearBtn.Node.Active = true;
        // Its buttons stay until the row is there: the frame of keys and gamepad would go to the bar.
        _carNameBg.Active = false;
        // Set before the way is over. isMoving holds off the next back step, which would otherwise
        // leave the garage in mid-blink.
        _returnType = ReturnType.main;
    }

    /// <summary>The row of cars is back.</summary>
    public void farBtnOnClick()
    {
        rig.cameraFromNearToFar();
        rig.showFront();
        hall.View = HallView.Garage;
        _returnType = ReturnType.main;
        showRow(true);
        _modBtn.Node.Active = _debugBtn.Node.Active = false;
        // Must be read before BringBack, which ends the state it asks for. A car still on offer
        // cannot be used, so it gets no use button.
        _useBtn.Node.Active = !_offer.IsPutAway;
        _offer.BringBack();
    }

    void leaveWorkshop()
    {
        showModPoints(false);
        showAdvert(true);
        blink(OutOfWorkshop);
        _modModView?.destory();
        _modModView = null;
        // What was only tried on comes off.
        if (!rules._modBiz.modIdsIsqEqual(_currentCar._modIds, _modIdTemp)) changeMainSceneCar(_currentCar._carModInfo, _currentCar._carID);
        // Parts may have been fitted in the workshop, so the card needs a new photo.
        _carItemList.photograph(_currentCar._carID);
        resetCameraRotationArea();
        _modBtn.Node.Active = _debugBtn.Node.Active = _carNameBg.Active = true;
        _returnType = ReturnType.near;
        _carInfoNode.Active = false;
        _carInfoModel.setAddActive(false);
        _carInfoModel.setAddPRShow(false);
    }

    void leaveTuning()
    {
        showAdvert(true);
        _debugView?.close();
        // onUpdate ticks the tuning for as long as this is set.
        _debugView = null;
        _returnType = ReturnType.near;
        hall.View = HallView.Workshop;
        setRotation(true);
    }

    void showRow(bool isShow)
        => _carListNode.Active = _reminderText.Active = _leftBtn.Node.Active = _rightBtn.Node.Active = _rightObj.Active = isShow;

    // ---- The blink that covers jumps of the camera

    void blink(string state)
    {
        _black.Node.Active = true;
        _blackAm.Play(state);
        // From here isMoving is true, and ways in and back are refused until endBlink clears it.
        _isBlackAmPlay = true;
    }

    /// <summary>Another kind of part is looked at.</summary>
    public void modModelItemOpenAm() => blink(ToPart);

    void endBlink()
    {
        // Progress past 1 means that the state has run its full length: at 0.6 the cover stays, at
        // 1.02 it is taken away.
        if (!_isBlackAmPlay || _blackAm.Progress <= 1) return;
        _isBlackAmPlay = _black.Node.Active = false;
        // Only the way to the row ends with these two shown; the workshop ways set their own
        // nodes.
        if (_blackAm.IsIn(ToFar)) _carInfoNode.Active = _nearBtn.Node.Active = true;
    }

    public void blackAmCallBack() => farBtnOnClick();

    /// <summary>
    /// Called by the animation, so the jump of the camera falls under the cover that modBtnOnClick
    /// started.
    /// </summary>
    public void modBlackCallBack()
    {
        _modNode.Active = true;
        rig.modViewIn();
        hall.View = HallView.Paint;
    }

    public void modOutBlackCallBack()
    {
        rig.modViewOut();
        hall.View = HallView.Workshop;
        _modNode.Active = false;
    }

    public void modModelItemCallBack()
    {
        // Without an open workshop the value is null, which matches no case, and the camera stays
        // where it is.
        switch (_modModView?._btnType)
        {
            case ModConstant.ModType.EMPENNAGE: look(rig.empennageModelIn, HallView.Wing); break;
            case ModConstant.ModType.AIRPOART: look(rig.airportModelIn, HallView.Intake); break;
            case ModConstant.ModType.WHEEL: look(rig.wheelModelIn, HallView.Wheels); break;
            case ModConstant.ModType.SPOILER: look(rig.spoilerModelIn, HallView.Lip); break;
            case ModConstant.ModType.SHELL: look(rig.skinModelIn, HallView.Paint); break;
            case ModConstant.ModType.AIRMODEL: look(rig.airModelModelIn, HallView.Splitter); break;
        }
    }

    void look(Action stand, HallView view)
    {
        stand();
        hall.View = view;
    }

    /// <summary>Whether the player's hand turns the car and walks round it.</summary>
    public void setRotation(bool isRotion) => rig._isRotation = isRotion;

    /// <summary>
    /// Without a camera rotation on the rig this and its counterpart do nothing. leaveWorkshop
    /// resets the mask, so a narrowed area does not outlast the workshop.
    /// </summary>
    public void setCameraRotationArea() => rig._cameraRotation?.setMask();
    public void resetCameraRotationArea() => rig._cameraRotation?.resetMask();
}
