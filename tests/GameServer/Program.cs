/*
 * Starts the game server and the web reception on the settings in one folder, prints what players
 * need to connect, then obeys typed orders until an empty line. The exit code is 0 after a normal
 * end and 1 when starting fails with one of the expected errors.
 */
using System.Net.Sockets;
using Overdrift.Engine;
using Overdrift.GameServer;
using Overdrift.Tables;

DataFiles.Read = Assets.Read;
// The first argument names the folder; without one it is the program's own.
string folder = Path.GetFullPath(args.FirstOrDefault(AppContext.BaseDirectory));
try
{
    var settings = HostSettings.Load(folder);
    using var server = new Server(Console.WriteLine, folder, settings);
    // Disposed before the server it was given, as usings end in reverse order.
    using var reception = new Reception(server);
    string web = settings.IsHereOnly ? reception.Address : $"http://THIS-MACHINE:{settings.WebPort}/";
    Console.WriteLine($$"""
        Players come in with this servers.json{{(settings.IsHereOnly ? "" : ", with this machine's name or address in place of THIS-MACHINE and the password in it")}}:
        { "forms": "{{web}}{{Reception.Script}}", "voice": "{{web}}{{Reception.VoiceScript}}", "web": "{{web}}{{Reception.WebPath}}", "channels": "{{web}}{{Reception.ChannelScript}}"{{(settings.IsHereOnly ? "" : ", \"touristPassword\": \"…\"")}} }
        Their accounts are kept in {{folder}}.
        "kick NAME" sends somebody out of their room, "gift NAME CAR" gives a car, an empty line ends.
        """);
    // Declared outside the loop because null, the end of input, is told from an empty line
    // afterwards.
    string? order;
    while ((order = Console.ReadLine()) is { Length: > 0 }) Console.WriteLine(server.Obey(order.Split(' ')));
    // In the background nobody types: there it goes on until it is ended.
    if (order == null && Console.IsInputRedirected) Thread.Sleep(Timeout.Infinite);
    return 0;
}
// Settings that make no sense, or a port that another program has.
catch (Exception e) when (e is InvalidDataException or System.Text.Json.JsonException or SocketException or IOException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
