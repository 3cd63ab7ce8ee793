namespace Engine;

/// <summary>
/// A mark over or under a Latin letter. The fonts have no such letters, but they have the marks as signs of their own.
/// </summary>
/// <param name="Turned">The sign is taken upside down.</param>
internal readonly record struct Accent(char Sign, bool Below = false, bool Turned = false)
{
    private static readonly Dictionary<char, Accent> marks = new()
    {
        ['\u0300'] = new('´', Turned: true),
        ['\u0301'] = new('´'),
        ['\u0302'] = new('ˇ', Turned: true),
        ['\u0303'] = new('˜'),
        ['\u0304'] = new('-'),
        ['\u0306'] = new('˘'),
        ['\u0307'] = new('˙'),
        ['\u0308'] = new('¨'),
        ['\u030A'] = new('˚'),
        ['\u030B'] = new('˝'),
        ['\u030C'] = new('ˇ'),
        ['\u0323'] = new('˙', Below: true),
        ['\u0326'] = new(',', Below: true),
        ['\u0327'] = new('¸', Below: true),
        ['\u0328'] = new('˛', Below: true),
    };

    /// <summary>Takes a Latin letter apart. A mark that no sign can stand for is left out.</summary>
    public static (char Letter, Accent[] Accents)? Split(int rune)
    {
        if (rune is < 0xC0 or > 0x1EFF) return null;
        string parts = ((char)rune).ToString().Normalize(System.Text.NormalizationForm.FormD);
        if (parts.Length < 2 || !char.IsAsciiLetter(parts[0])) return null;
        Accent[] accents = [.. parts.Where(marks.ContainsKey).Select(mark => marks[mark])];
        return (parts[0] == 'i' && accents.Any(accent => !accent.Below) ? 'ı' : parts[0], accents);
    }

    /// <summary>The letter with this mark in the middle over or under it.</summary>
    public Coverage Put(Coverage sign, Coverage letter, int gap)
    {
        int left = letter.Left + (letter.Width - sign.Width) / 2;
        int top = Below ? letter.Top + letter.Height + (Sign is '¸' or '˛' ? -1 : gap) : letter.Top - gap - sign.Height;
        return letter.With((Turned ? sign.UpsideDown() : sign) with { Left = left, Top = top });
    }
}
