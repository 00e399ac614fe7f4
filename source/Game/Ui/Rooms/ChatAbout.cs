namespace Overdrift.Game;

/// <summary>The room's chat: words, faces, ready phrases and voices. The server sends everybody's lines, the own ones too; nothing is shown before.</summary>
public sealed partial class ChatAbout
{
    const string Panel = "ChatAbout/", Quick = Panel + "QuickLanBtn", Faces = Panel + "ExpressionBtn";
    /// <summary>Below the last line a little is left.</summary>
    const float BelowText = 11.5f;
    /// <summary>Older lines go: nobody scrolls back for hours, and every new line lays out all of them.</summary>
    const int MostLines = 200, MostLetters = 10_000;

    RoomView _roomView = null!;
    Node _expressions = null!, _quick = null!;
    InputField _wordChat = null!;
    Text _toShow = null!;
    UiRect text = null!, area = null!;
    readonly Queue<string> lines = [];
    bool isLonger;
    /// <summary>Of the chat, as its template has it.</summary>
    float shortest;

    static RoomMessageHandler server => NetworkManager.Instance._tcp!._roomHandler;

    // ---- Set-up -------------------------------------------------------------------------------------------------------

    public void init(RoomView view)
    {
        _roomView = view;
        initTransform();
    }

    Node need(string path) => _roomView._viewObj.Need(path)!;
    Button button(string path) => need(path).Get<Button>()!;

    void initTransform()
    {
        UIHelper.BindButtonEvent(button(Panel + "VoiceBtn"), (int)TouchKind.Down, _ => onClickDownVoiceBtn());
        UIHelper.BindButtonEvent(button(Panel + "VoiceBtn"), (int)TouchKind.Up, _ => onClickUpVoiceBtn());
        UIHelper.addListener(button(Faces), onClickExpreBtn);
        UIHelper.addListener(button(Quick), onQuickBtn);
        UIHelper.addListener(button(Panel + "Word/SendBtn/Btn"), onWordSendBtn);
        _toShow = need("ChatContentsImgAndText/Text").Get<Text>()!;
        (text, area) = (UiRect.Of(_toShow.Node), UiRect.Of(need("ChatContentsImgAndText")));
        shortest = text.Height;
        _wordChat = need(Panel + "Word/WordChat").Get<InputField>()!;
        _wordChat.Submitted += _ => onWordSendBtn();
        UIHelper.bindEvent(_wordChat.Node, (int)TouchKind.Click, _ => hidePanels());
        (_quick, _expressions) = (need(Panel + "Quick"), need(Panel + "Expressions"));
        _ = new QuickWordScrollView(_quick.Need("ScrollView")!, this);
        initExpressionTransform();
        // Escape closes a panel before it leaves the room.
        foreach (var (panel, opener) in (ReadOnlySpan<(Node, string)>)[(_quick, Quick), (_expressions, Faces)])
            UIHelper.addListener(panel.Need("Close")!.Get<Button>()!, () =>
            {
                hidePanels();
                goOnAt(opener);
            });
        hidePanels();
    }

    void initExpressionTransform()
    {
        const float step = 56;
        var (faces, content) = (DaoManager.Instance._experssionDao._expressionDic, _expressions.Need("ScrollView/Content")!);
        foreach (var face in faces.Values.OrderBy(face => face.id)) new Expression(this, face.expressionWord).init(FixedRows.Add(content, "UI/Prefab/MainScene/Room/Expression", step, across: true)!);
        UiRect.Of(content).Width = faces.Count * step;
    }

    // ---- Panels -------------------------------------------------------------------------------------------------------

    void hidePanels() => _expressions.Active = _quick.Active = false;

    void onClickExpreBtn()
    {
        Log.Info("表情");
        (_expressions.Active, _quick.Active) = (!_expressions.Active, false);
    }

    void onQuickBtn()
    {
        Log.Info("快捷语言");
        (_quick.Active, _expressions.Active) = (!_quick.Active, false);
    }

    /// <summary>A panel has closed: keys and gamepad are at its button again. From the yellow one their next press would say "ready".</summary>
    void goOnAt(string opener)
    {
        if (Focus.Current != null) Focus.Choose(button(opener));
    }

    // ---- Sending ------------------------------------------------------------------------------------------------------

    void onWordSendBtn()
    {
        if (_wordChat.text == "") return;
        server.chat(_wordChat.text, ChatType.Character);
        _wordChat.text = "";
        // The next line follows: with Enter it would else press "ready".
        Touches.Select(_wordChat.Node);
    }

    public void sendQuickLan(string phrase)
    {
        server.chat(phrase, ChatType.Character);
        onQuickBtn();
        goOnAt(Quick);
    }

    public void sendExpression(string tag)
    {
        server.chat(tag, ChatType.Face);
        onClickExpreBtn();
        goOnAt(Faces);
    }

    // ---- Receiving ----------------------------------------------------------------------------------------------------

    static bool isOwn(uint uid) => uid == EntityManager.Instance._userEntity.uid;

    public void recChatAndToShow(uint uid, string name, string said) => append(isOwn(uid) ? $"<color=yellow>{name}: {said}</color>\n" : $"{name}: {said} \n");
    public void recChatExpressionAndToShow(uint uid, string name, string face) => append(isOwn(uid) ? $"<color=yellow>{name}:</color>{face}\n" : $"{name}: {face}\n");

    /// <summary>Once the chat is full, its end stays in view.</summary>
    void append(string line)
    {
        lines.Enqueue(line);
        while (lines.Count > MostLines || lines.Sum(static said => said.Length) > MostLetters) lines.Dequeue();
        _toShow.text = string.Concat(lines);
        isLonger = true;
    }

    /// <summary>Once a frame, however many lines have come: all of them are laid out for it.</summary>
    public void update()
    {
        listenToKey();
        if (!isLonger) return;
        isLonger = false;
        text.Height = MathF.Max(shortest, _toShow.MeasuredHeight);
        if (text.Height >= area.Height) text.Offset = text.Offset with { Y = text.Height * 0.5f - BelowText };
    }

    // ---- The race begins ----------------------------------------------------------------------------------------------

    /// <summary>Nobody says anything any more.</summary>
    public void freeze()
    {
        hidePanels();
        var shaders = ShaderManager.Instance;
        shaders.openGrayEffect(need("ChatContentsImgAndText"), cascade: true);
        shaders.openGrayEffect(need("ChatAbout"), cascade: true);
        foreach (string name in (ReadOnlySpan<string>)["Word/SendBtn/Btn", "QuickLanBtn", "ExpressionBtn", "VoiceBtn"]) button(Panel + name).Interactable = false;
        _wordChat.Interactable = need("ChatContentsImgAndText").Get<ScrollView>()!.Interactable = false;
        if (_wordChat.Typing) Touches.Select(null);
    }
}
