namespace Overdrift.Tables; static class Seed;
