/*
 * Runs the settings drop-down: seven lines, each pairing a node with what its button does. start
 * has to run first, because it finds the nodes that the fades and marks use, and it leaves the
 * lines faded out until fadeIn. A press on sound or language changes the state first and then
 * redraws the marks from it, while controls, help and game go through lead to another view. The
 * order of the lines array is also the order in which they fade.
 */
using System.Numerics;
using static Overdrift.Game.SettingConstant;

namespace Overdrift.Game;

/// <summary>Sound on or off, the language of texts that have two, the whole screen or a window; then controls and loudness, help, and which game this is.</summary>
public sealed class SetDropDown : BarList
{
    /// <summary>Its lines come one after another, and go in the other order.</summary>
    const float Later = 0.04f;

    Node[] lines = null!;
    Node _soundOn = null!, _soundOff = null!, chinese = null!, english = null!, screenOn = null!, screenOff = null!;
    bool _isSoundOpen;

    public void start()
    {
        start("ResourceBarView/SetDropDown");
        lines =
        [
            line("Sound", refreshSoundState), line("About", onClickSetAboutBtn), line("Service", onClickSetServiceBtn), line("Screen", static () => Screen.IsFull = !Screen.IsFull),
            line("Controls", () => lead(ViewConstant.ViewId.OPERATE_VIEW)),
            line("Help", () => lead(ViewConstant.ViewId.SERVICE, (ServiceView.ButtonKey, ServiceView.ServiceButton))), line("Game", () => lead(ViewConstant.ViewId.ABOUT)),
        ];
        (_soundOn, _soundOff) = (_dropDownList.Need("Sound/On")!, _dropDownList.Need("Sound/Off")!);
        (chinese, english) = (_dropDownList.Need("About/Mark")!, _dropDownList.Need("Service/Mark")!);
        (screenOn, screenOff) = (_dropDownList.Need("Screen/On")!, _dropDownList.Need("Screen/Off")!);
        // A copy read once; from here on refreshSoundState flips it and hands the new value to
        // openSound.
        _isSoundOpen = EntityManager.Instance._userEntity._isOpenSound;
        showSound();
        showLanguage();
        // With no duration the lines stand at 0 at once, so fadeIn has something to raise.
        foreach (var node in lines) fade(node, 0, 0);
    }

    Node line(string name, Action pressed)
    {
        // The button sits below the line's node under the same name plus "Btn": "Sound" needs
        // "SoundBtn".
        var node = _dropDownList.Need(name)!;
        UIHelper.addListener(node.Need(name + "Btn")!.Get<Button>()!, pressed);
        return node;
    }

    /// <summary>To a page of its own.</summary>
    void lead(ViewConstant.ViewId page, params ReadOnlySpan<(string Key, object? Value)> values)
    {
        isDropDownShow();
        ModelsBehind.Hide();
        ViewManager.Instance.getView(page, values);
    }

    protected override bool isInside(Vector2 pixel) => base.isInside(pixel) || isOn(find("ResourceBarView/SetBg"), pixel);

    protected override float LeaveTime => FadeTime + (lines.Length - 1) * Later;

    public override void fadeIn()
    {
        for (int i = 0; i < lines.Length; i++) fade(lines[i], 1, FadeTime, i * Later);
    }

    public override void fadeOut()
    {
        for (int i = 0; i < lines.Length; i++) fade(lines[i], 0, FadeTime, (lines.Length - 1 - i) * Later);
    }

    /// <summary>Keys switch it too.</summary>
    public void showScreen() => (screenOn.Active, screenOff.Active) = (Screen.IsFull, !Screen.IsFull);

    // ---- Sound

    public void refreshSoundState()
    {
        _isSoundOpen = !_isSoundOpen;
        BusinessManager.Instance._userBiz.openSound(_isSoundOpen);
        showSound();
        if (_isSoundOpen)
        {
            AudioManager.Instance.play(AudioManager.SOUND_BUTTON);
            AudioManager.Instance.playBG(AudioManager.SOUND_GAME_OUT_BG);
        }
        else AudioManager.Instance.stopAll();
    }

    void showSound() => (_soundOn.Active, _soundOff.Active) = (_isSoundOpen, !_isSoundOpen);

    // ---- Language: the line "About" chooses Chinese, "Service" English

    void onClickSetAboutBtn() => speak(LanguageType.CHINESE);
    void onClickSetServiceBtn() => speak(LanguageType.ENGLISH);

    void speak(LanguageType language)
    {
        // Stored as the enum's number, which CheckVersion.init reads back.
        PlayerPrefsHelper.SaveInt(CheckVersion.LANGUAGE, (int)language);
        // Set before showLanguage, which takes the marks from this field.
        DebugConfig.language = language;
        showLanguage();
        EventCenter.Instance.send(ViewConstant.ViewId.LEVEL, ViewEventConstant.REFRESH_LEVEL);
    }

    void showLanguage() => (chinese.Active, english.Active) = (DebugConfig.language == LanguageType.CHINESE, DebugConfig.language == LanguageType.ENGLISH);
}
