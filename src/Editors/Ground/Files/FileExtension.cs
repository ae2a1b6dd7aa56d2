namespace RTE;

/// <summary>The kinds of files that tools list and choose.</summary>
public enum FileExtension { FBX, Prefab, AssetMenu, Material, PNG, Image, mp3, AnimatorController, wav }
