/*
 * Numbers the tutorial steps for saving on the device as integers, so a name inserted before
 * others makes existing saves resume at a different step.
 */
namespace Kelto;

/// <summary>The steps of the tutorial, in their order.</summary>
public enum TutorialProgress
{
    SetPlayerName, Plot1, AddToTeam_Sb1, Stage1_1, Stage1_1_Round2, Plot2, Spoil_Sb1, MainScene,
    Stage1_2, Stage1_2_Wave2, Talk_Sb2, AddToTeam_Sb2, Spoil_Sb2, Talk_Sb2Received,
    Stage1_3, Stage1_3_Wave2, Stage1_3_Wave3, Stage1_3_BackToMain,
    Talk3_GoStageUI, Talk4_GoToSpaImmediate, Talk5_Spa, Talk6_SpaEmptySlot, Talk7_SelectSb, Talk8_UseItem, Talk9_Done,
}
