/*
 * Pins down the binary layouts of tables and track files. SReader, SWriter and TableFile handle
 * table bytes, ReflectionUtil fills a row's fields from them, and QVWriter and QVReader handle
 * track files. Bytes that are missing, cut off or impossible have to end in empty values or fewer
 * rows, not in an exception.
 */
using System.Numerics;

namespace Overdrift.Tests;

public class ContainerTests
{
    static SReader Reader(params byte[] data) => SReader.Create(data)!;

    [Fact]
    public void A_derived_row_is_written_own_columns_first_byte_for_byte()
    {
        var row = new TimeCompetitionData { _totalTime = 60, _collIntervalTime = 3, _reduceTime = 1.5f, _id = 7, _mapId = 2, _lap = 3, _carPosition = "A" };
        // After the header with its row count of 1 come the three floats of the derived class,
        // big-endian (0x42700000 is 60), then _id, the unset _npcArrStr as length 0, _mapId, _lap
        // and the one-letter string.
        byte[] expected =
        [
            0, 0, 0, 100, 0, 9, .. "Overdrift"u8, 0, 0, 0, 1,
            0x42, 0x70, 0, 0, 0x40, 0x40, 0, 0, 0x3F, 0xC0, 0, 0,
            7, 0, 0, 2, 3, 0, 1, (byte)'A',
        ];
        var bytes = TableFile.Write([row]);
        Assert.Equal(expected, bytes);

        var read = ReflectionUtil.dezelizebile(new TimeCompetitionData(), SReader.Create(bytes)!.ReadCommon());
        Assert.Equal((60f, 3f, 1.5f, 7, "", 2, 3, "A"), (read._totalTime, read._collIntervalTime, read._reduceTime, read._id, read._npcArrStr, read._mapId, read._lap, read._carPosition));
        Assert.Equal([typeof(float), typeof(float), typeof(float), typeof(byte), typeof(string), typeof(byte), typeof(byte), typeof(string)], ReflectionUtil.getPropertyTypes(row));
    }

    [Fact]
    public void Fields_that_do_not_fit_read_as_nothing_and_stay_unread()
    {
        // Only the two length bytes are used up when the text doesn't fit, so the next read goes
        // on at index 2.
        var reader = Reader(0xFF, 0xFF, 5);
        Assert.Equal(("", 2, 5), (reader.ReadString(), reader.index, reader.ReadByte()));

        reader = Reader(0, 9, 1, 2, 3);
        Assert.Equal(("", 2, 0, 2), (reader.ReadString(), reader.index, reader.ReadInt(), reader.index));
        Assert.False(reader.CheckSize(int.MaxValue));
        Assert.False(reader.ReadBytes(4, new byte[8]));

        Assert.Equal(200, (int)Reader(200).readEnum(typeof(UserConstant.PropType)));
    }

    [Fact]
    public void Arrays_and_vectors_are_lifted_to_the_dimensions_asked_for()
    {
        Assert.Equal([[1, 2, 3]], Reader(1, 3, 0, 1, 0, 2, 0, 3).ReadShortArray2());
        Assert.Equal([[[[7]]]], Reader(1, 1, 7).ReadByteArray4());
        // The first byte is the number of dimensions: 1 is lifted to 2 or 4 above, while 7 is more
        // than asked for and gives an empty array.
        var other = Reader(7, 1, 1);
        Assert.Empty(other.ReadShortArray2());
        Assert.Equal(1, other.index);

        Assert.Equal(new Vector2(1, 0), Reader(1, 0x3F, 0x80, 0, 0).LoadVector2());
        Assert.Equal([Vector3.One], Reader(0).ReadVector3List(true));
        Assert.Empty(Reader(0).ReadVector3List(false));
    }

    [Fact]
    public void A_track_file_comes_back_as_it_was_written()
    {
        var file = new MemoryStream();
        var writer = new QVWriter();
        Assert.True(writer.init(file, 102, "车道"));
        // This first int is what init reads back as RecordCount.
        writer.write(1);
        writer.write((short)-2);
        writer.write(uint.MaxValue);
        writer.write(long.MinValue);
        writer.write(0.5f);
        writer.write("弯道");
        writer.write(new Vector3(1, 2, 3));
        writer.close();
        writer.write(9);

        var reader = new QVReader();
        Assert.True(reader.init(new MemoryStream(file.ToArray())));
        Assert.Equal((102, "车道", 1), (reader.Version, reader.Describe, reader.RecordCount));
        Assert.Equal((-2, uint.MaxValue, long.MinValue, 0.5f, "弯道"), (reader.readShort(), reader.readUint(), reader.readLong(), reader.readFloat(), reader.readString()));
        // Three floats are left: the third becomes X and the missing Y and Z read as 0, so the 9
        // written after close went nowhere.
        Assert.Equal((new Vector2(1, 2), new Vector3(3, 0, 0)), (reader.readVec2(), reader.readVec3()));
    }

    [Fact]
    public void A_table_cut_short_gives_its_whole_rows_and_never_the_announced_millions()
    {
        var reader = Reader([0, 0, 0, 1, 0, 0, 0x7F, 0xFF, 0xFF, 0xFF, 0, 1, 0, 2, .. "ab"u8]).ReadCommon();
        Assert.Equal("ab", Assert.Single(TableFile.Read(reader, "cut.qv", () => new RandomTipData()))._tip);
        // A byte is left over, and no record ever takes it.
        reader = Reader([0, 0, 0, 1, 0, 0, 0x7F, 0xFF, 0xFF, 0xFF, 0, 1, 0, 2, .. "ab"u8, 7]).ReadCommon();
        // A read that doesn't fit leaves the index where it was, so Read has to stop by itself
        // rather than wait for the end of the data.
        Assert.Single(TableFile.Read(reader, "cut.qv", () => new RandomTipData()));
        Assert.Empty(TableFile.Load<RandomTipData>("missing.qv"));
    }

    [Fact]
    public void The_growing_writer_keeps_what_it_has()
    {
        var writer = SWriter.Create(4);
        for (var i = 1; i <= 3; i++) writer.WriteInt(i);
        Assert.Equal(12, writer.WriteIntArray2([[5]]));
        Assert.Equal([0, 0, 0, 1, 0, 0, 0, 2, 0, 0, 0, 3, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0, 5], writer.GetData());
    }
}
