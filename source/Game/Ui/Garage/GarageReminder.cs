namespace Overdrift.Game;

/// <summary>Put it on the garage's question mark: it tells how cars are had.</summary>
public sealed class GarageReminder : Component
{
    const float Seconds = 3;

    public override void OnStart()
    {
        if (Node.Get<Button>() is { } button) UIHelper.addListener(button, btnOnClick);
    }

    public void btnOnClick()
        => CommonViewManager.Instance.createTipViewAutoHide(DaoManager.Instance._commonDao._commonDic[CommonDao.GARAGE_CAR_NO_TYPE_MOD], false, Seconds);
}
