/*
 * Picks a tool by the first word of the command line and hands it the words after that. What the
 * tool returns becomes the exit code of the process; words that fit no case end in the hint on the
 * error stream and code 1.
 */
namespace Overdrift.Tools;

static class Program
{
    static int Main(string[] words)
    {
        switch (words)
        {
            case ["bench", .. var names]: return Measures.Run(names);
            case ["races", .. var which]: return Season.Run(which);
            case ["contacts", .. var stretches]: return Contacts.Run(stretches);
            case ["company", .. var crowd]: return Company.Run(crowd);
            case ["trace", .. var moments]: return Trace.Run(moments);
            case ["ladder", .. var matches]: return LadderSeason.Run(matches);
            case ["licences", .. var tries]: return Licences.Run(tries);
            case ["ghosts", var content]: return Examiners.Record(content);
            // Only the single word "driven" gives true; with nothing, another word or more words
            // after it, the careers run with false.
            case ["careers", .. var how]: return Careers.Run(how is ["driven"]);
            case ["pressed", .. var luck]: return PressedCareer.Run(luck);
            case ["ratings", .. var stages]: return StageRatings.Run(stages);
            case ["rivals", var table, .. var tuned]: return Rivals.Tune(table, tuned);
            case ["restless", .. var moves]: return Restless.Run(moves);
        }
        Console.Error.WriteLine("tools/README.md says what there is.");
        return 1;
    }
}
