namespace Brix.Server;

/// <summary>The places of "User"/"장착".</summary>
public enum EquipIndex
{
    무기 = 0,
    방패 = 1,
    망토 = 2,
    코스튬 = 3,
    아이콘 = 4,
    투구 = 5,
}
