/*
 * Fills the text fields of the licence screen for one level: refreshData reads condition and
 * reward from the table and asks RoleBiz whether a hint is needed.
 */
namespace Overdrift.Game;

/// <summary>What a licence test asks for and brings, and which driver may take it.</summary>
public sealed class LicenseInfoView(Node licenseView)
{
    readonly Text _passCondition = licenseView.Need("Bottom/PassAbout/Condition/About")!.Get<Text>()!,
        _passReward = licenseView.Need("Bottom/PassAbout/Reward/About")!.Get<Text>()!,
        _curUserGrade = licenseView.Need("Top/Bg/CurrentUserGrade")!.Get<Text>()!;

    public void refreshData(byte level)
    {
        var license = DaoManager.Instance._licenseDao._licenseMap[level];
        (_passCondition.text, _passReward.text) = (license._passCondition, license._passAward);
        var (roles, texts) = (BusinessManager.Instance._roleBiz, DaoManager.Instance._commonDao._commonDic);
        bool hasDriver = roles.isCanChallengeByLevel(level);
        // Without a fit driver the line shows the tip with the needed level; with one, but out of
        // turn, it shows the order text; with both met it is hidden.
        _curUserGrade.Node.Active = !hasDriver || !roles.isLicenseInTurn(level);
        _curUserGrade.text = hasDriver ? texts[CommonDao.LICENSE_ORDER] : string.Format(texts[CommonDao.LICENSE_TIP], license._challegeNeedLevel);
    }
}
