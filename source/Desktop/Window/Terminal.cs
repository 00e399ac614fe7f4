using System.Runtime.InteropServices;
using System.Text;

namespace Overdrift.Desktop;

/// <summary>Windows gives a game no terminal, not even the one that it was started from, until it asks for it.</summary>
static partial class Terminal
{
    const int Parent = -1;

    public static void Open()
    {
        if (!OperatingSystem.IsWindows()) return;
        AttachConsole(Parent);
        Console.OutputEncoding = Encoding.UTF8;
    }

    [LibraryImport("kernel32.dll")]
    private static partial int AttachConsole(int process);
}
