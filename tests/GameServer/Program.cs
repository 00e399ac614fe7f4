using Overdrift.GameServer;

const int port = 9000;
const string web = "http://127.0.0.1:9080/";
using var server = new Server(Console.WriteLine, port);
using var reception = new Reception(server, web);
Console.WriteLine($$"""
    Players on this machine come in with this servers.json:
    { "forms": "{{web}}{{Reception.Script}}" }
    Enter ends.
    """);
Console.ReadLine();
