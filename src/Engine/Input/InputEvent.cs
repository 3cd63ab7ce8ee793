using System.Numerics;

namespace Engine;

public enum InputKind
{
    PointerMove, PointerDown, PointerUp, PointerCancel, Wheel, KeyDown, KeyUp, KeyCancel, Composition, Text,
}

[Flags]
public enum KeyModifiers { None = 0, Shift = 1, Control = 2, Alt = 4 }

/// <summary>The keys the game asks for. Letters that are typed arrive as text.</summary>
public enum Key
{
    None, Escape, Enter, Tab, Space, Backspace, Delete, Left, Right, Up, Down, Home, End, PageUp, PageDown, Back,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
}

/// <summary>One thing the player did.</summary>
/// <param name="Pointer">0 for the mouse, from 1 on for fingers.</param>
/// <param name="Position">
/// Pixels from the lower left corner; for the wheel how far it turned, up and right positive.
/// </param>
/// <param name="Text">What was typed, or what is being composed.</param>
/// <param name="Button">0 is the left one.</param>
/// <param name="Repeat">Whether the key is just being held.</param>
public readonly record struct InputEvent(
    InputKind Kind, int Pointer = 0, Vector2 Position = default, int Button = 0, Key Key = Key.None,
        KeyModifiers Modifiers = KeyModifiers.None, string Text = "", bool Repeat = false);
