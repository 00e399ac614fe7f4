/*
 * Loads the store's products into a list, and moves the player's pay state between the save and
 * EntityManager. With nothing saved, loadData leaves the present entity in place.
 */
namespace Overdrift.Game;

/// <summary>The store's products, and the player's cards.</summary>
public sealed class PayDao
{
    public const string KEY_PAY_ENTITY = "PayEntity";

    public List<AndroidPayInfoData> _payInfoList { get; } = [];

    public void loadPayInfo() => _payInfoList.AddRange(TableFile.Load<AndroidPayInfoData>("Pay/payInfo_android.qv"));

    public void loadData()
    {
        if (PlayerPrefsHelper.Get<PayEntity>(KEY_PAY_ENTITY) is { } saved) EntityManager.Instance._payEntity = saved;
    }

    public void saveData() => PlayerPrefsHelper.Save(KEY_PAY_ENTITY, EntityManager.Instance._payEntity);
}
