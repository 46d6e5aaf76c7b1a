#pragma once
#include <cstdint>
#include <memory>

#include "game/ui/framework/Screen.h"

struct CharData;
struct TeamCharData;
struct TimeAttackClearData;

// A character in teams, rankings and records, of the player or of others.
class UIUserCharListSlot : public FSlot {
  CLASS(UIUserCharListSlot, FSlot)
 public:
  Part<SceneObject> kBG, kMyBG;  // behind it in lists, and behind the player's own record
  Part<TextureView> kIconTex;
  Part<AtlasSprite> kGradeSpr;
  Part<TextLabel> kLevelLabel;

  void UpdateSlot(const std::shared_ptr<CharData>& chardata);  // none: an empty place
  void UpdateSlot(const TimeAttackClearData& record);          // the account's character that set it
  void UpdateArenaTeamSlot(int index, const std::shared_ptr<CharData>& chardata, bool charInfo, bool rankInfo);
  void UpdateArenaEnemyDetial(int index, const std::shared_ptr<CharData>& chardata);
  void SetSynastry(std::int64_t targetTableId, const TeamCharData* target);
  void OnClick_Slot();
  void OnBtnShowFriendCharDetail();

 private:
  void ShowIcon(const CharData& chardata, int costume);
  void ShowValues(bool shown);
  std::shared_ptr<CharData> _chardata;
};
DESCRIBE(UIUserCharListSlot, kBG, kMyBG, kIconTex, kGradeSpr, kLevelLabel)
OPERATIONS(UIUserCharListSlot, OnClick_Slot, OnBtnShowFriendCharDetail)
