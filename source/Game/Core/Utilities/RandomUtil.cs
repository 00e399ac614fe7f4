using System.Security.Cryptography;
using System.Text;

namespace Overdrift.Game;

/// <summary>Chance, and names of people drawn by it. <see cref="Repeat"/> makes all draws the same in every run.</summary>
public static class RandomUtil
{
    /// <summary>Family names; the last thirty have two characters.</summary>
    static readonly string[] firstName = (
        "赵,钱,孙,李,周,吴,郑,王,冯,陈,褚,卫,蒋,沈,韩,杨,朱,秦,尤,许,何,吕,施,张,孔,曹,严,华,金,魏,陶,姜,戚,谢,邹,喻,柏,水,窦,章," +
        "云,苏,潘,葛,奚,范,彭,郎,鲁,韦,昌,马,苗,凤,花,方,俞,任,袁,柳,丰,鲍,史,唐,费,廉,岑,薛,雷,贺,倪,汤,滕,殷,罗,毕,郝,邬,安,常," +
        "乐,于,时,傅,皮,卞,齐,康,伍,余,元,卜,顾,孟,平,黄,和,穆,萧,尹,姚,邵,湛,汪,祁,毛,禹,狄,米,贝,明,臧,计,伏,成,戴,谈,宋,茅,庞," +
        "熊,纪,舒,屈,项,祝,董,梁,杜,阮,蓝,闵,席,季,麻,强,贾,路,娄,危,江,童,颜,郭,梅,盛,林,刁,钟,徐,邱,骆,高,夏,蔡,田,樊,胡,凌,霍," +
        "虞,万,支,柯,昝,管,卢,莫,经,房,裘,缪,干,解,应,宗,丁,宣,贲,邓,郁,单,杭,洪,包,诸,左,石,崔,吉,钮,龚,程,嵇,邢,滑,裴,陆,荣,翁," +
        "荀,羊,於,惠,甄,曲,家,封,芮,羿,储,靳,汲,邴,糜,松,井,段,富,巫,乌,焦,巴,弓,牧,隗,山,谷,车,侯,宓,蓬,全,郗,班,仰,秋,仲,伊,宫," +
        "宁,仇,栾,暴,甘,钭,厉,戎,祖,武,符,刘,景,詹,束,龙,叶,幸,司,韶,郜,黎,蓟,薄,印,宿,白,怀,蒲,邰,从,鄂,索,咸,籍,赖,卓,蔺,屠,蒙," +
        "池,乔,阴,郁,胥,能,苍,双,闻,莘,党,翟,谭,贡,劳,逄,姬,申,扶,堵,冉,宰,郦,雍,郤,璩,桑,桂,濮,牛,寿,通,边,扈,燕,冀,郏,浦,尚,农," +
        "温,别,庄,晏,柴,瞿,阎,充,慕,连,茹,习,宦,艾,鱼,容,向,古,易,慎,戈,廖,庾,终,暨,居,衡,步,都,耿,满,弘,匡,国,文,寇,广,禄,阙,东," +
        "欧,殳,沃,利,蔚,越,菱,隆,师,巩,厍,聂,晃,勾,敖,融,冷,訾,辛,阚,那,简,饶,空,曾,毋,沙,乜,养,鞠,须,丰,巢,关,蒯,相,查,后,荆,红," +
        "游,竺,权,逯,盖,益,桓,公,万俟,司马,上官,欧阳,夏侯,诸葛,闻人,东方,赫连,皇甫,尉迟,公羊,澹台,公冶,宗政,濮阳,淳于,单于,太叔,申屠,公孙,仲孙,轩辕,令狐,钟离,宇文,长孙,慕容,司徒,司空").Split(',');

    /// <summary>Characters of given names; the repeated ones are the more common.</summary>
    static readonly string[] lastName = (
        "努,迪,立,林,维,吐,丽,新,涛,米,亚,克,湘,明,白,玉,代,孜,霖,霞,加,永,卿,约,小,刚,光,峰,春,基,木,国,娜,晓,兰,阿,伟,英,元,音," +
        "拉,亮,玲,木,兴,成,尔,远,东,华,旭,迪,吉,高,翠,莉,云,华,军,荣,柱,科,生,昊,耀,汤,胜,坚,仁,学,荣,延,成,庆,音,初,杰,宪,雄,久," +
        "培,祥,胜,梅,顺,涛,西,库,康,温,校,信,志,图,艾,赛,潘,多,振,伟,继,福,柯,雷,田,也,勇,乾,其,买,姚,杜,关,陈,静,宁,春,马,德,水," +
        "梦,晶,精,瑶,朗,语,日,月,星,河,飘,渺,星,空,如,萍,棕,影,南,北").Split(',');

    static Random rnd = new((int)DateTime.UtcNow.ToFileTimeUtc());
    static bool repeats;

    /// <summary>For tests, look scripts and recordings: from here on the same seed gives the same draws.</summary>
    public static void Repeat(int seed)
    {
        (rnd, repeats) = (new(seed), true);
        FreshStart.Before(static () => repeats = false);
    }

    public static int getRandomSeed() => repeats ? rnd.Next() : BitConverter.ToInt32(RandomNumberGenerator.GetBytes(4));

    /// <summary>From min to below max.</summary>
    public static int getRandomInteger(int min, int max) => Source.Next(min, max);

    /// <summary>Anything between two numbers.</summary>
    public static float getRandomFloat(float min, float max) => min + (max - min) * Source.NextSingle();

    static Random Source => repeats ? rnd : Random.Shared;

    /// <summary>Different values from minNum to maxNum, both possible.</summary>
    public static int[] getRandomArray(int count, int minNum, int maxNum)
    {
        if (count > maxNum - minNum + 1) throw new ArgumentException($"there are no {count} different values from {minNum} to {maxNum}");
        var random = new Random(getRandomSeed());
        var drawn = new List<int>(count);
        while (drawn.Count < count)
        {
            int value = random.Next(minNum, maxNum + 1);
            if (!drawn.Contains(value)) drawn.Add(value);
        }
        return [.. drawn];
    }

    /// <summary>A family name and one or two characters.</summary>
    public static string getRandomName()
    {
        int length = rnd.Next(2, 4);
        string name = firstName[rnd.Next(firstName.Length)] + lastName[rnd.Next(lastName.Length)];
        return length == 3 ? name + lastName[rnd.Next(lastName.Length)] : name;
    }

    public static string GetRandomNumber(int start, int end) => rnd.Next(start, end).ToString();

    /// <summary>A number of so many digits, or fewer when the first ones are zeros.</summary>
    public static long getRandomInteger(int length)
    {
        var random = new Random(getRandomSeed());
        long number = 0;
        for (int i = 0; i < length; i++) number = number * 10 + random.Next(10);
        return number;
    }

    /// <summary>Common characters, any of them.</summary>
    public static string getRandomChinese(int strlength)
    {
        var random = new Random(getRandomSeed());
        var bytes = new byte[strlength * 2];
        for (int i = 0; i < bytes.Length; i += 2)
            (bytes[i], bytes[i + 1]) = ((byte)random.Next(0xB0, 0xD7), (byte)random.Next(0xA1, 0xFF));
        return StringUtil.Gb2312.GetString(bytes);
    }
}
