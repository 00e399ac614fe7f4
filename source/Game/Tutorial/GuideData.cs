using System.Numerics;

namespace Overdrift.Game;

public enum GuideType { DIALOGUE = 1, STRONG, SOFT, TIP, POP, CONDITION, NEXTSTAGE }

/// <summary>One step of a lesson. Each kind fills what it needs.</summary>
public sealed class GuideData
{
    public GuideType _type;
    public int _id { get; set; }

    /// <summary>Paths of buttons to press, of what lights up for them, and of what cannot be used meanwhile.</summary>
    public List<string>? _btn { get; set; }
    public List<string>? _highLight { get; set; }
    public List<string>? _unenble { get; set; }
    public List<int>? _isRepeat { get; set; }

    /// <summary>The finger: as the table writes its place, and as a place.</summary>
    public string _offsetPos { get; set; } = "";
    public Vector2 _offset;
    public float _scale { get; set; }
    public bool _isPoint { get; set; }

    public string _info { get; set; } = "";
    public string _infoOffsetPos { get; set; } = "";
    public Vector2 _infoOffset;

    /// <summary>All else is darkened.</summary>
    public bool _isHasGray { get; set; }
    /// <summary>The screen that it opens.</summary>
    public int _viewID { get; set; }

    public bool _isHasDialogue { get; set; }
    public Vector2 _dialoguePos { get; set; }
    public float _dialogueSca { get; set; }
    public Vector2 _textPos { get; set; }
    public Vector2 _presonPos { get; set; }
    public float _presonSca { get; set; }
    public Vector3 _presonRotation { get; set; }
    public bool _isHasText { get; set; }

    /// <summary>So many parts from boxes end it; meanwhile an animation plays.</summary>
    public int _number { get; set; }
    public string _ani { get; set; } = "";
    public Vector2 _aniPos { get; set; }
}
