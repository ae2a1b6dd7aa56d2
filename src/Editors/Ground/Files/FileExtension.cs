namespace RTE;

/// <summary>File types that tools can list and select.</summary>
public enum FileExtension { FBX, Prefab, AssetMenu, Material, PNG, Image, mp3, AnimatorController, wav }
