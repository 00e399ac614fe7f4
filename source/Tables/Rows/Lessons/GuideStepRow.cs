/*
 * Holds the steps of lessons, one sealed row per kind of step, built on shared bases.
 * GuidePointingRow adds the list of button ids, and GuideTalkingRow adds the bubble, text and
 * speaker placement on top of it. MapColumns reads positions as text, and ParseCells then turns
 * them into vectors. Each override of ParseCells below GuidePointingRow calls its base first,
 * because that is where the button ids are filled.
 */
using System.Numerics;

namespace Overdrift.Tables;

/// <summary>One step of a lesson. Each kind of step has a table of its own.</summary>
public abstract class GuideStepRow : Row
{
    public int _id;
}

/// <summary>A step that points at places of the screen.</summary>
public abstract class GuidePointingRow : GuideStepRow
{
    /// <summary>
    /// Raw cell; its place among the columns differs from table to table, so each sealed row maps
    /// it itself.
    /// </summary>
    public string _buttons = "";

    public List<int> _btnIds = [];

    /// <summary>
    /// Replaces the list rather than adding to it, so parsing again leaves no doubled ids.
    /// </summary>
    public override void ParseCells() => _btnIds = QVParseUtil.parseIntList(_buttons);
}

/// <summary>A step in which somebody may talk: where the bubble, its text and the speaker stand.</summary>
public abstract class GuideTalkingRow : GuidePointingRow
{
    public string _info = "", _dialoguePosStr = "", _textPosStr = "", _presonPosStr = "", _presonRotationStr = "";
    public float _dialogueSca, _presonSca;

    /// <summary>
    /// Filled by ParseCells from the text members of the same names ending in Str; the two scales
    /// are plain numbers and need no parsing.
    /// </summary>
    public Vector2 _dialoguePos, _textPos, _presonPos;
    public Vector3 _presonRotation;

    /// <summary>
    /// Maps only the six columns that stand together in both talking tables. _info is left out
    /// because its place differs: last in GuideHighlightRow, second in GuideDialogueRow. Changing
    /// the order here shifts the columns of both tables.
    /// </summary>
    protected void MapTalk(Columns columns)
    {
        columns.Add(ref _dialoguePosStr);
        columns.Add(ref _dialogueSca);
        columns.Add(ref _textPosStr);
        columns.Add(ref _presonPosStr);
        columns.Add(ref _presonSca);
        columns.Add(ref _presonRotationStr);
    }

    public override void ParseCells()
    {
        // Without this call _btnIds would stay empty for talking steps.
        base.ParseCells();
        (_dialoguePos, _textPos, _presonPos) = (QVParseUtil.parseVector2(_dialoguePosStr), QVParseUtil.parseVector2(_textPosStr), QVParseUtil.parseVector2(_presonPosStr));
        _presonRotation = QVParseUtil.parseVector3(_presonRotationStr);
    }
}

/// <summary>Lights up a place, with a finger on it.</summary>
public sealed class GuideHighlightRow : GuideTalkingRow
{
    public int _point, _dialogue;
    public string _offsetPos = "";
    public float _scale;

    public Vector2 _offset;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _buttons);
        columns.Add(ref _point);
        columns.Add(ref _offsetPos);
        columns.Add(ref _scale);
        columns.Add(ref _dialogue);
        // Stands for six columns, so _info is the thirteenth column of this table: six before the
        // call, six in it.
        MapTalk(columns);
        columns.Add(ref _info);
    }

    public override void ParseCells()
    {
        // Runs the whole chain, button ids first and then the talk vectors, before this row adds
        // its own offset.
        base.ParseCells();
        _offset = QVParseUtil.parseVector2(_offsetPos);
    }
}

/// <summary>Somebody talks, and nothing else happens.</summary>
public sealed class GuideDialogueRow : GuideTalkingRow
{
    public int _hasText;

    /// <summary>
    /// There is no ParseCells here: the inherited one already covers the buttons and the talk, and
    /// _hasText is a plain number.
    /// </summary>
    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _info);
        MapTalk(columns);
        columns.Add(ref _hasText);
        columns.Add(ref _buttons);
    }
}

/// <summary>A short text beside a place.</summary>
public sealed class GuideTipRow : GuidePointingRow
{
    public string _info = "", _infoOffsetPos = "", _offsetPos = "";
    public int _grey, _point;
    public float _scale;

    public Vector2 _infoOffset, _offset;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _info);
        columns.Add(ref _buttons);
        columns.Add(ref _grey);
        columns.Add(ref _infoOffsetPos);
        columns.Add(ref _point);
        columns.Add(ref _offsetPos);
        columns.Add(ref _scale);
    }

    public override void ParseCells()
    {
        base.ParseCells();
        (_infoOffset, _offset) = (QVParseUtil.parseVector2(_infoOffsetPos), QVParseUtil.parseVector2(_offsetPos));
    }
}

/// <summary>Waits until the player owns so many parts from boxes.</summary>
public sealed class GuideNumberRow : GuidePointingRow
{
    /// <summary>Nobody reads it.</summary>
    public int _spare;
    public int _number;
    public string _ani = "", _aniPosStr = "";

    public Vector2 _aniPos;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        // It must still be mapped, since columns are read by position: without it, _number would
        // take this cell's value.
        columns.Add(ref _spare);
        columns.Add(ref _number);
        columns.Add(ref _ani);
        columns.Add(ref _buttons);
        columns.Add(ref _aniPosStr);
    }

    public override void ParseCells()
    {
        base.ParseCells();
        _aniPos = QVParseUtil.parseVector2(_aniPosStr);
    }
}

/// <summary>Opens a screen.</summary>
public sealed class GuidePopRow : GuideStepRow
{
    /// <summary>
    /// A plain number, so this row keeps the empty ParseCells of Row.
    /// </summary>
    public int _viewID;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _viewID);
    }
}
