/*
 * Runs the drivers' screen: a row of faces, the RoleInfoView panel, an ad box and the level-up
 * animation. init builds them all and then hides the screen until openGroundGlass receives the
 * blurred background. choose is the centre: a face, the opening and a finished payment all go
 * through it, and it passes the id on to the panel, whose refresh calls back for the tip and the
 * locks. Events from elsewhere arrive in onReceive, and leaving goes through backToMainView, which
 * brings the garage back.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>The drivers: four faces in a row, and the chosen one large with what he does and what can be done for him.</summary>
[View(ViewConstant.ViewId.PERSON), OpensWith(EventDataKey.VIEW_NAME, EventDataKey.FROM_LOBBY)]
public sealed class RoleView : PopUpBaseView
{
    const string LevelUp = "shangji";
    const string Faces = "Content/PersonViewBg/PerImg", Upgrade = "Content/PersonViewBg/UpgradeAm/RoleUpgradeAm";
    const float ChosenSize = 1.1f;
    const int Digits = 10;

    /// <summary>
    /// The sprite's index is its digit, so init must load them in order from 0 to 9.
    /// </summary>
    readonly List<Sprite> _numList = [];
    readonly List<Image> levelDigits = [];
    /// <summary>
    /// Where the template puts levelDigits[0]; playUpgradeAm moves that image and needs the place
    /// to return to.
    /// </summary>
    Vector3 lastDigit;
    RoleInfoView _roleInfoView = null!;
    ADBoxView _adBoxView = null!;
    Node _upgradeAmTrans = null!;
    RawImage _groundGlass = null!;
    Text _roleTip = null!;

    static DaoManager tables => DaoManager.Instance;
    static RoleBiz rules => BusinessManager.Instance._roleBiz;
    static EventCenter events => EventCenter.Instance;
    static int count => tables._roleDao._roleList.Count;

    /// <summary>The driver on view.</summary>
    public byte _curChooseId { get; private set; }

    // ---- Opening ------------------------------------------------------------------------------------------------------

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Main/PersonView");
        (_groundGlass, _roleTip, _upgradeAmTrans) = (find<RawImage>("Bg"), find<Text>("Content/Tips/Text"), _viewObj.Need(Upgrade)!);
        for (int digit = 0; digit < Digits; digit++)
            _numList.Add(TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.AILAS_ROLE_UI_PATH, $"jueSe_{digit}.png")!);
        levelDigits.AddRange(find<Image>($"{Upgrade}/Canvas/Image (1)"), find<Image>($"{Upgrade}/Canvas/Image (2)"));
        lastDigit = levelDigits[0].Node.LocalPosition;
        for (byte id = 0; id < count; id++)
        {
            // A copy for each pass: the lambdas would otherwise share the loop variable and all
            // see its final value.
            byte chosen = id;
            listen($"{Faces}{id}/PerImg{id}", () => choose(chosen));
        }
        // The panel must exist before choose, which shows the driver in it.
        _roleInfoView = new(this, _viewObj.Need("Content/PersonViewBg/PersonInfo")!);
        choose(EntityManager.Instance._roleEntity._curRoleId);
        _adBoxView = new();
        _adBoxView.putInto(_viewObj.Need("Content/PersonViewBg/ADBox")!);
        _adBoxView.goldVisible();
        LobbyBar.Refresh();

        bool isFromLadder = _bundleData!.GetString(EventDataKey.VIEW_NAME) == EventDataKey.FROM_LADDER;
        LobbyBar.Tell(isFromLadder ? ViewEventConstant.RES_BAR_LADDER : ViewEventConstant.RES_BAR_ROLE);
        showWayBack();
        startCoroutine(LobbyBar.MoveIn());
        // Hidden while the background picture is made; openGroundGlass shows the screen again.
        hide();
        ShaderManager.Instance.openGroundGlass(openGroundGlass, GroundGlassType.GG_3D);
    }

    /// <summary>The bar leads back. Where there is none, a button of the screen's own does.</summary>
    void showWayBack()
    {
        listen("BackBtn", backToMainView);
        _viewObj.Need("BackBtn")!.Active = !ViewManager.Instance.hasView(ViewConstant.ViewId.RESOURCE_BAR);
    }

    void openGroundGlass(Texture? picture)
    {
        // The picture may arrive after the screen was closed, when there is nothing left to fill.
        if (!_viewObj.IsAlive()) return;
        (_groundGlass.Texture, _groundGlass.Node.Active) = (picture, picture != null);
        show();
        find<Animator>("Content").Play("MoveIn");
        XTool.DelayCallEndOfFrame(() =>
        {
            // Asked again at the end of the frame: if the screen has closed meanwhile,
            // backToMainView has already shown the garage and it must not be hidden.
            if (_viewObj.IsAlive()) MainSceneManager.Current?.hideOrShowGarage(false);
        });
    }

    // ---- Choosing a face ----------------------------------------------------------------------------------------------

    public void choose(byte id)
    {
        // A level-up still on view belongs to the driver shown before.
        _upgradeAmTrans.Active = false;
        refreshRoleInfoView(id);
        for (int i = 0; i < count; i++)
        {
            var face = find<Button>($"{Faces}{i}/PerImg{i}");
            face.IsOpen = i == id;
            face.Node.LocalScale = face.IsOpen ? new(ChosenSize, ChosenSize, 1) : Vector3.One;
            _viewObj.Need($"{Faces}{i}/BigBg")!.Active = i == id;
        }
    }

    /// <summary>Puts a driver on view.</summary>
    public void refreshRoleInfoView(byte id)
    {
        _curChooseId = id;
        _roleInfoView.show(id);
    }

    /// <summary>Who is not hired yet has a lock on his face.</summary>
    public void refreshLocks()
    {
        foreach (var (id, role) in EntityManager.Instance._roleEntity._roleMap) _viewObj.Need($"{Faces}{id}/PerImg{id}/Lock")!.Active = !role._isUnLock;
    }

    /// <summary>What all men together will bring next.</summary>
    public void refreshBottomTip()
    {
        // The higher step is asked first: past the 11 step the tip names level 16, past the first
        // step level 11, and before that the unlocking of all. Once the 16 step is reached, the
        // tip's box is hidden.
        short text = rules.isLimitcombination11() ? CommonDao.ROLE_ALL_UNLOCK_LV16_TIP
            : rules.isLimitcombination() ? CommonDao.ROLE_ALL_UNLOCK_LV11_TIP
            : CommonDao.ROLE_ALL_UNLOCK_TIP;
        _roleTip.text = tables._commonDao._commonDic[text];
        _roleTip.Node.Parent!.Active = !rules.isLimitcombination16();
    }

    // ---- A new level --------------------------------------------------------------------------------------------------

    public void playUpgradeAm(int level)
    {
        _upgradeAmTrans.Active = true;
        _upgradeAmTrans.Get<Animator>()!.Play(LevelUp);
        // At level 7 levelDigits[0] moves to X 0; at level 12 it goes back to the template's X,
        // since an earlier single digit may have shifted it.
        UIPrintTool.PrintFromRight(level, levelDigits, _numList);
        // One digit stands in the middle.
        levelDigits[0].Node.LocalPosition = lastDigit with { X = level < Digits ? 0 : lastDigit.X };
    }

    // ---- Events, and the way back -------------------------------------------------------------------------------------

    public override void onReceive(ViewEvent e)
    {
        switch (e._eventType)
        {
            // The ladder binds the bar to itself when this closes: that must come last.
            case ViewEventConstant.PERSEN_CLOSE_RANK:
                LobbyBar.Tell(ViewEventConstant.RES_BAR_ROLE);
                backToMainView();
                break;
            case ViewEventConstant.ROLE_CLOSE:
                // The other way round from the case above: the bar hears of the lobby only after
                // closing has sent its events.
                backToMainView();
                LobbyBar.Tell(ViewEventConstant.RES_BAR_MAIN);
                break;
            case ViewEventConstant.ROLE_BUY: _roleInfoView.onPaid(); break;
            case ViewEventConstant.PERSON_REFRESH_STATE: _roleInfoView.refresh(); break;
            case ViewEventConstant.PERSON_CHOOSE_AND_REFRESH_STATE: _roleInfoView.chooseRoles(); break;
        }
    }

    void backToMainView()
    {
        _groundGlass.Texture = null;
        close();
        // Undoes the hiding in openGroundGlass. close alone does not do this, so the back button
        // and both closing events come through here.
        MainSceneManager.Current?.hideOrShowGarage(true);
    }

    public override void close()
    {
        // The ad box is given back and the ladder and lobby are told before base.close ends the
        // view.
        _adBoxView.recycle();
        events.send(ViewConstant.ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_SHOWADD);
        events.send(ViewConstant.ViewId.MAIN, ViewEventConstant.MAIN_REFRESH_BTN_UNLOCK_STATE);
        events.send(ViewConstant.ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_ENTRY);
        events.send(ViewConstant.ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_REFRESH);
        base.close();
    }
}
