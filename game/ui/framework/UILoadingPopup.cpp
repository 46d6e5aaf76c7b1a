/*
 * Fills the loading screen when it is enabled, then follows the loading until it is over.
 * OnEnabled reads the kind of loading and the stage from UIValue, so callers must set them before
 * they open it. The picture comes from the stage if there is one, otherwise from the configured
 * list, and the tip is drawn from the group chosen on the way. OnFrame moves the gauge and closes
 * the popup when AppMgr has no loading under way.
 */
#include "game/ui/framework/UILoadingPopup.h"

#include "engine/base/Random.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/data/EventSetData.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/ServerData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/UIBGUnit.h"

REGISTER_CLASS(UILoadingPopup)

void UILoadingPopup::OnEnabled() {
  Base::OnEnabled();
  SoundManager::Instance().StopBgm();
  SoundManager::Instance().StopAmbienceSnd();
  kGaugeSpr->fill = 0;
  kLoadingToolTipObj->SwitchOn(true);
  // Cleared so that the test for a missing picture below doesn't find the one from the last
  // loading.
  kBGTex->texture = nullptr;
  FillScreen(*kBGTex);

  UIValue& values = UIValue::Instance();
  const int index = values.GetValueOr(UIValue::EParamType::LoadingType, 0);
  // Kinds 2 to 5 are their own tip group, so Arena gives 4. Anything else gives 1, which ShowStage
  // replaces with the stage's own group.
  _loadingtipgroup = index >= +eLoading::Lobby && index <= +eLoading::Training ? index : 1;
  GameInfo& info = GameInfo::Instance();
  if (index == +eLoading::Stage) {
    const int stageid = values.GetValueOr(UIValue::EParamType::LoadingStage, 0);
    if (const auto* stage = info.GameTable().FindStage(stageid)) ShowStage(*stage);
  }
  // Still empty if this is no stage, the stage is unknown, or its branch set no picture.
  if (!kBGTex->texture) {
    const std::vector<std::string>& backgrounds = info.GameConfig().LoadingPopupBGList;
    // The list is indexed by the kind itself, so entry 1 belongs to Stage. A kind beyond its end
    // gets the lobby picture.
    const bool listed = index >= 0 && index < static_cast<int>(backgrounds.size());
    SetBG(listed ? backgrounds[index] : "Story/BG/VQ_LOBBY.png", 1);
  }
  // Comes last, because ShowStage may have changed the tip group.
  ShowTip();
}

void UILoadingPopup::ShowStage(const GameTable::Stage::Param& stage) {
  GameInfo& info = GameInfo::Instance();
  _loadingtipgroup = stage.LoadingTip;
  switch (static_cast<eSTAGETYPE>(stage.StageType)) {
    case eSTAGETYPE::STAGE_MAIN_STORY:
    case eSTAGETYPE::STAGE_TIMEATTACK:
      if (!stage.Icon.empty())  // a picture of its own
        SetBG(stage.Icon, stage.Difficulty);
      else if (const auto* chapter = info.GameClientTable().FindChapter(stage.Chapter))
        SetBG(chapter->Bg, stage.Difficulty);
      break;
    case eSTAGETYPE::STAGE_EVENT:
    case eSTAGETYPE::STAGE_EVENT_BONUS: {
      const auto event = info.GetEventSetData(stage.TypeValue);
      if (event && ShowBanner(*kBGTex, eBannerType::EVENT_STAGEBG, event->TableID)) TintForDifficulty(*kBGTex, 1);
      break;
    }
    case eSTAGETYPE::STAGE_SPECIAL:
      // These stages go without the tip's panel, but take their picture the same way as the
      // default.
      kLoadingToolTipObj->SwitchOn(false);
      [[fallthrough]];
    default:
      SetBG(stage.Icon, 1);
  }
}

void UILoadingPopup::SetBG(const std::string& path, int difficulty) {
  kBGTex->texture = ResourceMgr::Instance().LoadFromAssetBundle<Texture>("story", path);
  TintForDifficulty(*kBGTex, difficulty);
}

void UILoadingPopup::ShowTip() {
  const auto tips = GameInfo::Instance().GameClientTable().FindAllLoadingTip(
      [this](const auto& tip) { return tip.GroupID == _loadingtipgroup; });
  // A group without tips must end here, as the draw below needs at least one entry. The labels are
  // emptied so that no earlier tip remains.
  if (tips.empty()) {
    FLocalizeString::SetLabel(kNameLabel, "");
    return FLocalizeString::SetLabel(kDescLabel, "");
  }
  const auto& tip = *tips[Random::Whole(0, static_cast<int>(tips.size()))];
  FLocalizeString::SetLabel(kNameLabel, tip.Name);
  FLocalizeString::SetLabel(kDescLabel, tip.Desc);
}

void UILoadingPopup::OnFrame() {
  Base::OnFrame();
  const AppMgr& app = AppMgr::Instance();
  if (app.CustomInput && app.CustomInput->GetButtonDown(eKeyKind::Select)) ShowTip();
  // Without a loading under way the popup closes, and bClose keeps later frames from starting that
  // again.
  if (app.Async())
    kGaugeSpr->fill = app.LoadingShare();
  else if (!bClose())
    SetUIActive(false, true);
}
