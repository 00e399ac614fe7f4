namespace Overdrift.Content;

/// <summary>Knows what one table says of another, and says what is wrong before a player can find out.</summary>
public static class TableChecker
{
    public static void Check(Workbook book)
    {
        CommonRules.Check(book);
        CarRules.Check(book);
        PartRules.Check(book);
        RoleRules.Check(book);
        StageRules.Check(book);
        RivalRules.Check(book);
        LadderRules.Check(book);
        ShopRules.Check(book);
        AwardRules.Check(book);
        LessonRules.Check(book);
    }
}
