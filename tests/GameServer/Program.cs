using Overdrift.Engine;
using Overdrift.GameServer;
using Overdrift.Tables;

const int port = 9000;
const string web = "http://127.0.0.1:9080/";
DataFiles.Read = Assets.Read;
string folder = args.FirstOrDefault(AppContext.BaseDirectory);
using var server = new Server(Console.WriteLine, folder, port);
using var reception = new Reception(server, web);
Console.WriteLine($$"""
    Players on this machine come in with this servers.json:
    { "forms": "{{web}}{{Reception.Script}}" }
    Their accounts are kept in {{Path.GetFullPath(folder)}}.
    Enter ends.
    """);
Console.ReadLine();
