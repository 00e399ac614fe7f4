namespace Overdrift.Engine; static class Seed;
