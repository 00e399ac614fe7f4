namespace Overdrift.Game;

/// <summary>Finds what a step points at, lifts it above the shade, listens to its buttons, and gives all of it back.</summary>
public sealed partial class GuideProcess
{
    /// <summary>Above the shade, and below tips and questions.</summary>
    const int Lifted = 5;

    readonly List<Node> _curHigh = [];
    readonly List<Button> _btnObj = [];
    readonly List<Image> _unenble = [];
    /// <summary>Whether each of these caught touches before.</summary>
    readonly List<bool> _isUnble = [];
    readonly List<Node> _repeatObj = [];

    /// <summary>One look at the screens; true when the step can be shown. Hidden objects do not count.</summary>
    public bool isFindAll(List<string>? highlights, List<string>? buttons, List<string>? disabled)
    {
        // A step back or forth must not be taken while a screen is still on its way.
        if (ViewManager.Instance._isAni || ViewManager.Instance._firstViewManager?._curView is GarageView { isMoving: true }) return false;
        return findAll(highlights, _curHigh, static node => node) && findAll(buttons, _btnObj, static node => node.Get<Button>() is { Interactable: true } button ? button : null) && disable(disabled);
    }

    bool findAll<T>(List<string>? paths, List<T> into, Func<Node, T?> part) where T : class
    {
        into.Clear();
        foreach (string path in named(paths))
        {
            if (find(getPath(path)) is { } node && part(node) is { } found) into.Add(found);
            else
            {
                into.Clear();
                return false;
            }
        }
        return true;
    }

    /// <summary>What is not there needs no silencing.</summary>
    bool disable(List<string>? paths)
    {
        _unenble.Clear();
        _isUnble.Clear();
        foreach (string path in named(paths))
            foreach (var image in find(path)?.GetAll<Image>(inactiveToo: false) ?? [])
            {
                _isUnble.Add(image.Catches);
                _unenble.Add(image);
                image.Catches = false;
            }
        return true;
    }

    static IEnumerable<string> named(List<string>? paths) => (paths ?? []).Where(static path => !string.IsNullOrEmpty(path));
    static Node? find(string? path) => string.IsNullOrEmpty(path) ? null : Scenes.Find(path) is { ActiveInTree: true } node ? node : null;

    /// <summary>Which parts the first two boxes brought, only the garage knows.</summary>
    public string? getPath(string? path)
    {
        var parts = EntityManager.Instance._modEntity;
        return path switch
        {
            "<#0>" => parts._firstModPath.ElementAtOrDefault(0),
            "<#1>" => parts._firstModPath.ElementAtOrDefault(1),
            "<#2>" => parts._firstModPath.ElementAtOrDefault(2),
            "<#3>" => parts._secondModPath.ElementAtOrDefault(0),
            "<#4>" or "<#5>" => parts._secondModPath.ElementAtOrDefault(2),
            _ => path,
        };
    }

    // ---- Lifted above the shade

    public void hightAndAddEvent(Action call, bool add)
    {
        // A screen may have closed since they were found.
        foreach (var node in _curHigh)
            if (node.Alive) node.GetOrAdd<Canvas>().Order = Lifted;
        foreach (var button in _btnObj) button.Clicked += call;
        if (add) _guideView.bindEvent(call);
    }

    public void hightAndAddEventForSoft(Action call, bool add)
    {
        hightAndAddEvent(call, add);
        _guideView.bindTopEvent(call);
    }

    /// <summary>Some may be gone already: the press that ended the step can have closed their screen.</summary>
    public void callOffHightAndAddEvent(Action call)
    {
        foreach (var node in _curHigh) putBack(node);
        foreach (var button in _btnObj) button.Clicked -= call;
        for (int i = 0; i < _unenble.Count; i++) _unenble[i].Catches = _isUnble[i];
        _guideView.unBindEvent(call);
        _unenble.Clear();
        _isUnble.Clear();
        _curHigh.Clear();
        _btnObj.Clear();
    }

    static void putBack(Node node)
    {
        if (node.Alive && node.Get<Canvas>() is { } layer) node.Remove(layer);
    }

    /// <summary>Puts back what was lifted, a frame later, unless a step points at it by then.</summary>
    public IEnumerator<object?> destoryCommont(Node node)
    {
        yield return null;
        if (!_curHigh.Contains(node)) putBack(node);
    }

    // ---- Likenesses left in the place of what was lifted

    public void repeat(GuideData step)
    {
        for (int i = 0; i < (step._isRepeat?.Count ?? 0); i++)
            if (step._isRepeat![i] > 0 && find(step._highLight!.ElementAtOrDefault(i)) is { } node) addReatObj(node);
    }

    public void addReatObj(Node node)
    {
        if (node.Parent is { } parent) _repeatObj.Add(Likeness.Of(node, parent));
    }

    public void destroyRepeat()
    {
        for (int i = _repeatObj.Count - 1; i >= 0; i--) _repeatObj[i].Destroy();
        _repeatObj.Clear();
    }
}
