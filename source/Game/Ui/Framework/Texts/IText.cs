using System.Numerics;

namespace Overdrift.Game;

/// <summary>A picture in a text was pressed: its name and true. The release that follows comes without a name.</summary>
/// <param name="pos">In pixels from the window's upper left corner.</param>
public delegate void HrefClickEvent(string name, Vector2 pos, bool isDown);

/// <summary>A text with pictures in it that can be pressed.</summary>
public interface IText
{
    string text { get; set; }
    /// <summary>Lays it out and draws its pictures anew.</summary>
    void Refresh();
    /// <summary>Another component of the same node.</summary>
    T? GetComponent<T>() where T : class;
    void addListener(HrefClickEvent listener);
    void removeListener(HrefClickEvent listener);
}
