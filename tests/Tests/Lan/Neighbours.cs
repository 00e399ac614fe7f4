/*
 * Starts game processes that share one port and so find each other, and picks that port.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Overdrift.Tests;

/// <summary>Players on their own processes, and no server.</summary>
sealed class Neighbours : GameProcesses
{
    readonly int port = FreePort();

    /// <summary>For the search and the race.</summary>
    public static int FreePort()
    {
        // Port 0 lets the system choose for TCP; UDP must have the same number free, or another is
        // tried. Both sockets are closed before the caller gets the number.
        while (true)
        {
            using var race = new TcpListener(IPAddress.Loopback, 0);
            race.Start();
            int port = ((IPEndPoint)race.LocalEndpoint).Port;
            using var search = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            try { search.Bind(new IPEndPoint(IPAddress.Any, port)); }
            catch (SocketException) { continue; }
            return port;
        }
    }

    public Process Start(string name, int guests, int races) => Start("lan", $"{port}", name, $"{guests}", $"{races}");
}
