/*
 * Tells the player which level the driver has reached, taken from the role id in the bundle, and
 * offers the licence tests; either button closes the tip, and only confirming leads on.
 */
namespace Overdrift.Game;

/// <summary>A driver has learnt all that the player's licence allows: it leads to the licence tests.</summary>
[View(ViewConstant.ViewId.ROLE_UPGRADE_BY_DRIVELI_TIP), OpensWith(EventDataKey.ROLE_ID, (byte)0)]
public sealed class UpGradeByDriLicense : PopUpBaseView
{
    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Main/UpGradeByDriLicense");
        listen("Tip/CloseBtn", onClickCancelBtn);
        listen("Tip/CancelBtnBg/Btn", onClickCancelBtn);
        listen("Tip/ConfirmBtnBg/Btn", onClickConfirmBtn);
        refreshTipInfor(EntityManager.Instance._roleEntity._roleMap[_bundleData!.GetByte(EventDataKey.ROLE_ID)]);
    }

    void refreshTipInfor(RoleInfoEntity role)
        => find<Text>("Tip/TipContent").text = $"当前等级上限为LV.{role._roleLevel},通过驾照模式可以提升等级上限，是否前往驾照模式？";

    void onClickCancelBtn() => close();

    void onClickConfirmBtn()
    {
        close();
        // Sent before the licence view opens: RoleView answers it by closing itself and setting
        // the bar to the lobby.
        EventCenter.Instance.send(ViewConstant.ViewId.PERSON, ViewEventConstant.ROLE_CLOSE);
        ViewManager.Instance.getView(ViewConstant.ViewId.LICENSE);
    }
}
