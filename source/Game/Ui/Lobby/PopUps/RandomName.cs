/*
 * Lets a player type or draw a ladder name, checks it here and hands it to the ladder's protocol
 * controller. The answer comes back as an event in onReceive: an accepted name is followed by a
 * second request, playersArchive, and the success of that one closes the pop-up and stores the
 * name. The input field holds the name all the while, and each step reads it from there again.
 */
namespace Overdrift.Game;

/// <summary>Who comes to the ladder for the first time chooses a name here.</summary>
[View(ViewConstant.ViewId.RANDOMNAME)]
public sealed class RandomName : PopUpBaseView
{
    /// <summary>Draws before a name with a bad word in it is let through to the check.</summary>
    const int MostDraws = 100;

    InputField _inPutName = null!;

    static LadderBiz ladder => BusinessManager.Instance._ladderBiz;
    static LadderProtocolController requests => ProtocolControllerManager.Instance._ladderProtocolController;

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Ladder/RandomNameView");
        _inPutName = find<InputField>("RandomNBg/Name");
        initEvent();
        type();
    }

    /// <summary>Whoever has a keyboard types at once, also after a name that was refused.</summary>
    void type() => Touches.Select(_inPutName.Node);

    void initEvent()
    {
        listen("RandomNBg/ConfirmBtn", () => confirmName(_inPutName.text));
        _inPutName.Submitted += confirmName;
        listen("RandomNBg/RandomBtn", randomName);
        listen("RandomNBg/Close", () =>
        {
            close();
            EventCenter.Instance.send(ViewConstant.ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_ClOSE);
        });
    }

    /// <summary>
    /// The first check that fails decides the tip, and only a name that passes all three is sent.
    /// The button and the field's Submitted event both end here.
    /// </summary>
    void confirmName(string name)
    {
        if (name.Length == 0) refuse("当前名字为空！");
        else if (name == UserEntity.defaultName) refuse("昵称重复!");
        else if (ladder.isHadBadWorld(name)) refuse("当前包含不文明用语！");
        else requests.playersNickName(name);
    }

    void refuse(string reason)
    {
        tip(reason);
        type();
    }

    static void tip(string text) => CommonViewManager.Instance.showTip(text);

    void randomName()
    {
        int draws = 0;
        // The counter moves only after a bad draw: a clean first name leaves it at 0, and the
        // 100th bad one ends the loop and stays in the field.
        do _inPutName.text = ladder.getRandomName();
        while (ladder.isHadBadWorld(_inPutName.text) && ++draws < MostDraws);
    }

    public override void onReceive(ViewEvent e)
    {
        base.onReceive(e);
        switch (e._eventType)
        {
            case ViewEventConstant.RANDOM_NAME_ERROR:
                CommonViewManager.Instance.showWaitView(false);
                type();
                break;
            case ViewEventConstant.RANDOM_NAME_SUCCEED:
                requests.playersArchive(_inPutName.text);
                refreshLadder();
                break;
            case ViewEventConstant.RANDOM_NAME_FILING_DEFEATED: tip("建档失败!"); break;
            case ViewEventConstant.RANDOM_NAME_FILING_SUCCEED:
                close();
                // The field is read after close(), so its text has to outlive the closing.
                savePlayerName();
                refreshLadder();
                break;
        }
    }

    void savePlayerName()
    {
        BusinessManager.Instance._userBiz.savePlayerName(_inPutName.text);
        refreshLadder();
    }

    static void refreshLadder() => EventCenter.Instance.send(ViewConstant.ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_REFRESH);
}
