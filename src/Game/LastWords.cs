using Engine;
using Engine.Backend;

namespace Brix;

/// <summary>
/// Why the game can't begin or go on, for a box that needs neither its content nor its window. Not every desktop has
/// letters for Korean there, so the English words, which the log has too, follow them.
/// </summary>
internal static class LastWords
{
    /// <param name="understood">Whether the fault says by itself what to do.</param>
    public static string Of(Exception fault, bool understood, string? log)
    {
        string english = understood ? fault.Message : $"The game had to end: {fault.Message}";
        if (log is not null) english += $"\n\nThe log has more: {log}";
        return Setup.PlayersLanguage == "ko" ? $"{InKorean(fault, understood)}\n\n{english}" : english;
    }

    private static string InKorean(Exception fault, bool understood) => fault switch
    {
        BackendFault { Cause: BackendFault.Reason.NoDisplay } =>
            "창을 열 화면이 없어요. 데스크톱에 로그인한 다음 게임을 시작해 주세요.",
        BackendFault { Cause: BackendFault.Reason.NoOpenGl } => "OpenGL 3.3을 쓸 수 없어요. " + DriverAdvice,
        BackendFault { Cause: BackendFault.Reason.NoContent } =>
            "게임 파일이 없거나 망가졌어요. 게임을 다시 설치해 주세요.",
        IOException => "파일을 읽거나 쓸 수 없어요. 다른 프로그램이 쓰고 있지 않은지 확인해 주세요.",
        _ => understood ? "게임을 시작하지 못했어요." : "문제가 생겨서 게임을 끝냈어요.",
    };

    private static string DriverAdvice =>
        OperatingSystem.IsWindows()
            ? "그래픽 카드 제조사의 최신 드라이버를 설치해 주세요. 원격 데스크톱이나 가상 머신에는 없을 수 있어요."
            : OperatingSystem.IsMacOS()
                ? "macOS를 최신 버전으로 업데이트해 주세요. 가상 머신에는 없을 수 있어요."
                : "그래픽 카드 드라이버를 설치해 주세요. "
                    + "데비안과 우분투에서는 \"sudo apt install libegl1 libgl1 libgl1-mesa-dri\"로 설치해요.";
}
