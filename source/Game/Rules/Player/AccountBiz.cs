/*
 * Carries the login history between the user entity and the preferences, where one key holds the
 * whole list.
 */
namespace Overdrift.Game;

/// <summary>The names typed on the login screen, and logging out.</summary>
public sealed class AccountBiz
{
    const string HistoryKey = "hal";

    static UserEntity user => EntityManager.Instance._userEntity;

    public void saveHistoryAccount() => PlayerPrefsHelper.Save(HistoryKey, user._historyActList);

    public void loadHistoryAccount()
    {
        user._historyActList = PlayerPrefsHelper.Get<List<HistoryAccount>>(HistoryKey) ?? [];
        // Runs after the null fallback, so it always has a list; null entries and nameless ones
        // go.
        user._historyActList.RemoveAll(static account => account?.uname == null);
    }

    public void logout() => user.save("", "");
}
