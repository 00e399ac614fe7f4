namespace Overdrift.Game; static class Seed;
