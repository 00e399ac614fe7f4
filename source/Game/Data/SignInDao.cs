/*
 * Loads the sign-in rewards into a map by day, and keeps the player's progress in EntityManager
 * and in the save.
 */
namespace Overdrift.Game;

/// <summary>What each day's sign-in gives, and how far the player is.</summary>
public sealed class SignInDao
{
    public const string KEY_SIGN_IN = "SignInEntity";

    public Dictionary<byte, SignInData> _signInMap { get; } = [];

    public void loadSignInData()
    {
        foreach (var row in TableFile.Load<SignInData>("System/signIn_data.qv")) _signInMap.Add(row._day, row);
    }

    public void loadData()
    {
        if (PlayerPrefsHelper.Get<SignInEntity>(KEY_SIGN_IN) is { } saved)
        {
            // The saved entity goes in before the rule below is asked, as that call is handed no
            // entity.
            EntityManager.Instance._signInEntity = saved;
            if (BusinessManager.Instance._signInBiz.isCanSignInToady()) saved._isSignInToday = false;
        }
        // Runs without an earlier save too, so one exists after loading.
        saveData();
    }

    public void saveData() => PlayerPrefsHelper.Save(KEY_SIGN_IN, EntityManager.Instance._signInEntity);
}
