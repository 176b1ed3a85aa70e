namespace Courtlark.Services;

/// <param name="Id">A currency: a value of <see cref="DataInfo.DataType"/>.</param>
readonly record struct Award(uint Id, uint Amount);
