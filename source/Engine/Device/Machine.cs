using System.Globalization;
using System.Net.NetworkInformation;
using Microsoft.Win32;

namespace Overdrift.Engine;

/// <summary>Facts of the machine that the game runs on. What cannot be found out reads as that of a good one.</summary>
public static class Machine
{
    const float UsualFrequency = 3;

    /// <summary>The graphics card as its driver names it; the window fills this in.</summary>
    public static (string Name, string Vendor, string Version, int MegaBytes) Graphics { get; set; } = ("", "", "", 0);

    /// <summary>This name is no graphics card's: every pixel costs processor time.</summary>
    public static bool IsSoftware(string graphics) => softwareNames.Any(name => graphics.Contains(name, StringComparison.OrdinalIgnoreCase));

    static readonly string[] softwareNames = ["llvmpipe", "softpipe", "SwiftShader", "Basic Render"];

    public static int Cores => Environment.ProcessorCount;
    public static string Processor { get; } = OneLine(FindProcessor());

    /// <summary>What it can reach, in GHz as on its box (2.1 is really 2.096). At rest it runs much slower, and Windows tells no more than that.</summary>
    public static float Frequency { get; } = FindFrequency() is > 0 and var found ? MathF.Round(found, 1) : UsualFrequency;

    public static int MegaBytes => InMegaBytes(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes);
    public static int FreeMegaBytes => InMegaBytes(GC.GetGCMemoryInfo() is var memory ? memory.TotalAvailableMemoryBytes - memory.MemoryLoadBytes : 0);
    public static int UsedMegaBytes => InMegaBytes(Environment.WorkingSet);

    public static (int All, int Free) DiskMegaBytes
    {
        get
        {
            try
            {
                var drive = new DriveInfo(Path.GetPathRoot(Path.GetFullPath(PlayerFiles.Folder))!);
                return (InMegaBytes(drive.TotalSize), InMegaBytes(drive.AvailableFreeSpace));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException) { return (0, 0); }
        }
    }

    public static bool HasNetwork => Network.Available;

    /// <summary>0 empty – 1 full, as a machine without a battery always is.</summary>
    public static float Battery => float.TryParse(ReadFirst("/sys/class/power_supply/BAT0/capacity", "/sys/class/power_supply/BAT1/capacity"),
        CultureInfo.InvariantCulture, out float percent) ? percent / 100 : 1;

    /// <summary>Whether there is a network. The answer is kept, because asking the system takes half a frame; it reports changes by itself.</summary>
    static class Network
    {
        public static volatile bool Available = NetworkInterface.GetIsNetworkAvailable();

        static Network() => NetworkChange.NetworkAvailabilityChanged += static (_, change) => Available = change.IsAvailable;
    }

    static int InMegaBytes(long bytes) => (int)Math.Clamp(bytes >> 20, 0, int.MaxValue);
    static string OneLine(string text) => text.ReplaceLineEndings(" ").Trim();

    static string FindProcessor()
    {
        if (OperatingSystem.IsWindows())
            return Registry.GetValue(@"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\CentralProcessor\0", "ProcessorNameString", "") as string ?? "";
        return FromCpuInfo("model name") ?? System.Runtime.InteropServices.RuntimeInformation.ProcessArchitecture.ToString();
    }

    static float FindFrequency()
    {
        const float perMega = 1e-3f, perKilo = 1e-6f;
        if (float.TryParse(ReadFirst("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq"), CultureInfo.InvariantCulture, out float kilo)) return kilo * perKilo;
        return float.TryParse(FromCpuInfo("cpu MHz"), CultureInfo.InvariantCulture, out float now) ? now * perMega : 0;
    }

    static string? FromCpuInfo(string name) => ReadFirst("/proc/cpuinfo").Split('\n')
        .FirstOrDefault(line => line.StartsWith(name, StringComparison.Ordinal))?.Split(':', 2)[^1].Trim();

    static string ReadFirst(params string[] files)
    {
        try { return files.FirstOrDefault(File.Exists) is { } file ? File.ReadAllText(file) : ""; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return ""; }
    }
}
