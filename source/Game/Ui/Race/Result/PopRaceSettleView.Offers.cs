/*
 * After a lost race, waits a moment and then opens at most one offer, the driver view or a car
 * product, depending on what is still to be had and on a random draw.
 */
namespace Overdrift.Game;

public sealed partial class PopRaceSettleView
{
    const string CarrierChannel = "1000";
    const byte FirstStageWithOffers = 4;

    /// <summary>The player reads how it went before something is offered.</summary>
    const float ReadingTime = 2;

    void showCarProductView()
    {
        if (!_stars![0]) XTool.DelayCall(ReadingTime, offer);
    }

    /// <summary>After a lost race: a better driver, or a better car.</summary>
    void offer()
    {
        // The delayed call can outlast the screen, or come when the player is already on the way
        // out.
        if (!_viewObj.IsAlive() || isLeaving) return;
        var (pay, roles) = (BusinessManager.Instance._payBiz, BusinessManager.Instance._roleBiz);
        if (PlatformManager.Instance._deviceInfo.getChannelId() == CarrierChannel && _stageId < FirstStageWithOffers) return;

        var product = pay.getCurShowCarProductId();
        bool canGrow = !roles.isAllRoleMax_Man();
        if (product == PayConstant.ProductId.UNKNWON || canGrow && RandomUtil.getRandomInteger(0, 2) == 1)
        {
            if (canGrow) ViewManager.Instance.getView(ViewConstant.ViewId.GOTO_ROLE);
            return;
        }
        // The product was read before the index moves on, so this offer keeps it while the saved
        // index already stands one further.
        EntityManager.Instance._payEntity._showCarIdx++;
        DaoManager.Instance._payDao.saveData();
        ViewManager.Instance.getView(ViewConstant.ViewId.PRODUCT_CAR, (EventDataKey.PRODUCT_ID, (int)product));
    }
}
