using Overdrift.Engine;
using Overdrift.GameServer;
using Overdrift.Tables;

DataFiles.Read = Assets.Read;
string folder = Path.GetFullPath(args.FirstOrDefault(AppContext.BaseDirectory));
HostSettings settings;
try { settings = HostSettings.Load(folder); }
catch (Exception e) when (e is InvalidDataException or System.Text.Json.JsonException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
using var server = new Server(Console.WriteLine, folder, settings);
bool isOpen = settings.Listen != new HostSettings().Listen;
using var reception = new Reception(server, $"http://{(isOpen ? "+" : settings.Listen)}:{settings.WebPort}/");
string web = $"http://{(isOpen ? "THIS-MACHINE" : settings.Listen)}:{settings.WebPort}/";
Console.WriteLine($$"""
    Players come in with this servers.json{{(isOpen ? ", with this machine's name or address in place of THIS-MACHINE and the password in it" : "")}}:
    { "forms": "{{web}}{{Reception.Script}}", "voice": "{{web}}{{Reception.VoiceScript}}", "web": "{{web}}{{Reception.WebPath}}", "channels": "{{web}}{{Reception.ChannelScript}}"{{(isOpen ? ", \"touristPassword\": \"…\"" : "")}} }
    Their accounts are kept in {{folder}}.
    "kick NAME" sends somebody out of their room, "gift NAME CAR" gives a car, an empty line ends.
    """);
while (Console.ReadLine() is { Length: > 0 } order) Console.WriteLine(server.Obey(order.Split(' ')));
return 0;
