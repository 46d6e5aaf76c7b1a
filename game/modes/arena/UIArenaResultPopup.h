#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "game/battle/world/World.h"
#include "game/ui/framework/Screen.h"

class WorldPVP;

// How one kind of result looks. A look may lack some of its parts.
class sResultInfo : public FUnit {
  CLASS(sResultInfo, FUnit)
 public:
  std::string AniName;  // the clip that shows it
  Part<TextLabel> LbResult;
  Part<AtlasSprite> SprGrade;
  Part<TextLabel> LbGrade, LbGradeAdd;  // arena points, and how they changed
  Part<TextLabel> LbCoin, LbCoinAdd;
  std::vector<Part<AtlasSprite>> SprResultIcon;  // the fights of a promotion series
  std::vector<Part<TextureView>> TexRender;      // the team
  Part<SceneObject> WinObj, DefeatObj;
  Part<ScreenClips> AniNewRecord;
  Part<TextLabel> LbStreak;
  Part<AtlasSprite> SprScoreBuff, SprCoinBuff;

  void Init(const std::vector<Ref<Player>>& fighters);
};
DESCRIBE(sResultInfo, AniName, LbResult, SprGrade, LbGrade, LbGradeAdd, LbCoin, LbCoinAdd, SprResultIcon, TexRender,
         WinObj, DefeatObj, AniNewRecord, LbStreak, SprScoreBuff, SprCoinBuff)

// What a battle of the arena brought. It leads back to the lobby.
class UIArenaResultPopup : public FComponent {
  CLASS(UIArenaResultPopup, FComponent)
 public:
  Part<sResultInfo> ResultSuccess, ResultDefeat, ResultPromotion;
  Part<SceneObject> FriendPVPSuccess, FriendPVPLose;
  std::vector<Part<TextureView>> TexFriendPVPSuccess, TexFriendPVPLose;

  bool PossibleToInput = true;  // false while the new grade is shown over it

  void OnBtnClose();
  void OnClickClose() override { OnBtnClose(); }

  void InitComponent() override;
  void OnFrame() override;

 private:
  void ShowFriendPVP(const WorldPVP& world);
  void ShowSuccess(const WorldPVP& world);
  void ShowDefeat(const WorldPVP& world);
  void ShowPromotion(const WorldPVP& world);
  static void ShowSeries(const sResultInfo& info);
  static void SetGradeAndCoin(const WorldPVP& world, const sResultInfo& info);
  void PlayUIAni(const sResultInfo& info, bool showPromotionPopup);
  Routine WaitInput(float seconds, bool showPromotionPopup);
};
DESCRIBE(UIArenaResultPopup, ResultSuccess, ResultDefeat, ResultPromotion, FriendPVPSuccess, FriendPVPLose,
         TexFriendPVPSuccess, TexFriendPVPLose)
OPERATIONS(UIArenaResultPopup, OnBtnClose)
