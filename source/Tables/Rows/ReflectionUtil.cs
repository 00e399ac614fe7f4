namespace Overdrift.Tables;

public static class ReflectionUtil
{
    /// <summary>Fills a row's columns from the next record. Its lists and maps follow with <see cref="Row.ParseCells"/>.</summary>
    public static T dezelizebile<T>(T entity, SReader reader) where T : Row
    {
        entity.MapColumns(new RecordReader(reader));
        return entity;
    }

    /// <summary>What each column of a row holds, in file order.</summary>
    public static List<Type> getPropertyTypes(Row obj) => ColumnList.Of(obj).ConvertAll(column => column.Type);
}
