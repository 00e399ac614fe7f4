/*
 * Shows two kinds of message over the race. Attacks arrive as CUTIN_INFO, wait in a queue and are
 * played one at a time by onUpdate, with a crying and a laughing role and the item between their
 * names. Effects on the player's own car arrive as CUTIN_CARINFO and play at once, without queue
 * or timer. Both are hidden while the player drives the wrong way or has finished.
 */
namespace Overdrift.Game;

/// <summary>Who hit whom with what, one after another for two seconds each; and a flash of what happens to the player's own car.</summary>
[View(ViewConstant.ViewId.RACE_CUT_IN, Stays = true)]
public sealed class PopCutIn : PopUpBaseView
{
    /// <summary>
    /// _cry and _laugh of an attack index arrays of this size, so they must lie between 0 and 3.
    /// </summary>
    const int Roles = 4;
    const float ShownFor = 2;

    readonly Queue<AttackInfo> _attackInfoMap = [];
    readonly Node[] _cry = new Node[Roles], _laugh = new Node[Roles];
    Node _top = null!;
    Text _cryName = null!, _laughName = null!;
    Image _itemIcon = null!, _aniImage = null!;
    Animator _ani = null!;
    /// <summary>
    /// Below zero means that nothing is being shown. It starts at 0, so the first update with time
    /// passing runs closeAll and hides whatever roles the template had active.
    /// </summary>
    float _timer;

    public override void init()
    {
        bindTarget("UI/Prefab/RaceScene/CutIn/CutIn");
        for (int role = 0; role < Roles; role++) (_cry[role], _laugh[role]) = (_viewObj.Need($"Cry{role}")!, _viewObj.Need($"Laugh{role}")!);
        _top = _viewObj.Need("Top")!;
        (_cryName, _laughName) = (_top.Need("CryName")!.Get<Text>()!, _top.Need("LaughName")!.Get<Text>()!);
        _itemIcon = _top.Need("Item")!.Get<Image>()!;
        _ani = find<Animator>("Info");
        _aniImage = find<Image>("Info/Image");
    }

    public override void onReceive(ViewEvent e)
    {
        // A payload that is not an AttackInfo is ignored.
        if (e._eventType == ViewEventConstant.CUTIN_INFO && e._bundleData.GetObject() is AttackInfo attack) _attackInfoMap.Enqueue(attack);
        else if (e._eventType == ViewEventConstant.CUTIN_CARINFO) ani(Convert.ToInt32(e._bundleData.GetObject()));
    }

    public override void onUpdate()
    {
        base.onUpdate();
        // Counts only until it falls below zero, so closeAll runs once for each attack. The next
        // one can start in the same frame.
        if (_timer >= 0 && (_timer -= Clock.Delta) < 0) closeAll();
        // The queue is left alone, so waiting attacks play once the place is free. One that was
        // already showing is hidden and not repeated, though its two seconds still run out before
        // the next.
        if (isTaken)
        {
            closeAll();
            _ani.Node.Active = false;
        }
        else if (_timer < 0 && _attackInfoMap.TryDequeue(out var attack)) playAnimation(attack);
    }

    /// <summary>The wrong way and the finish are told in the same place, and matter more.</summary>
    static bool isTaken => ViewManager.Instance._firstViewManager._curView is RaceView race && race.returnFirRacingViewBase() is { _isWrongWay: true } or { _toTheEnd: true };

    void playAnimation(AttackInfo attack)
    {
        // The next attack may use other roles, so the earlier ones must go first.
        closeAll();
        _top.Active = _cry[attack._cry].Active = _laugh[attack._laugh].Active = true;
        showFace(_cry[attack._cry], attack._cryCar);
        showFace(_laugh[attack._laugh], attack._laughCar);
        (_cryName.text, _laughName.text) = (Text.Plain(attack._cryName), Text.Plain(attack._laughName));
        _itemIcon.Sprite = FirRacingViewBaseShow.getSpriteItem(attack._itemId);
        _itemIcon.Enabled = _itemIcon.Sprite != null;
        _timer = ShownFor;
    }

    /// <summary>As in the list of places. The role's portrait stays where no car is known.</summary>
    static void showFace(Node frame, CarInfo? car)
    {
        if (car == null || DriverFace.Of(car) is not { } face) return;
        var picture = frame.Need("Mask/Picture")!.Get<Image>()!;
        var room = UiRect.Of(frame);
        picture.Sprite = face;
        // Stretches the face over the whole frame, whatever size the portrait had.
        picture.Rect.Place(0, 0, room.Width, room.Height);
    }

    void closeAll()
    {
        for (int role = 0; role < Roles; role++) _cry[role].Active = _laugh[role].Active = false;
        _top.Active = false;
    }

    // ---- The player's own car -----------------------------------------------------------------------------------------

    void ani(int effect)
    {
        _aniImage.Sprite = getSprite(effect);
        // An effect without a picture turns the image off, while the animation still plays.
        _aniImage.Enabled = _aniImage.Sprite != null;
        _ani.Node.Active = true;
        _ani.Play("Ani_UI_CUTIN");
    }

    /// <summary>
    /// Being struck has its own picture; other effects are looked up as item kinds, and an unknown
    /// one gives null.
    /// </summary>
    static Sprite? getSprite(int effect)
    {
        string? name = effect == HitReports.Struck ? "biSai_mingZhong" : ItemKinds.Find(effect)?.CutIn;
        return name == null ? null : PrefabPool.Instance.getPrefab<Sprite>("UI/Texture/RaceScene/RaceUI/" + name);
    }
}
