/*
 * Hands the command line to Host.Run and returns its exit code.
 */
namespace Overdrift.Desktop;

static class Program
{
    static int Main(string[] words) => Host.Run(words, new NamedScenes());
}
