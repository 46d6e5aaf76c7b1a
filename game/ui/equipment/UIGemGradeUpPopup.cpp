/*
 * Fills in the gem's side of awakening, which raises Wake by one, and of the result screen that
 * follows. The first popup previews the gem one step higher, while price and refusals go by the
 * gem as it is. Take has to succeed before the other overrides run, as they use _gemdata without a
 * test. The result screen first draws the newest option as locked, and a routine reveals it after
 * the opening animation.
 */
#include "game/app/SoundManager.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GemData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/UIGemOptUnit.h"
#include "game/ui/equipment/UIGradeUpPopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/Widgets.h"

class UIGemGradeUpPopup : public UIGradeUpPopup {
  CLASS(UIGemGradeUpPopup, UIGradeUpPopup)
 public:
  Part<TextureView> kGemTex;
  std::vector<Part<UIGemOptUnit>> kGemOptUnitList;

  void OnClick_BackBtn() { OnClickClose(); }

 private:
  Kind TheKind() const override { return {"GemInfoPopup", "WeaponGemSeletePopup", "ResultGemGradeUpPopup"}; }
  bool Take() override {
    _gemdata = NamedGem();
    return _gemdata != nullptr;
  }
  const GameTable::ItemReqList::Param* Cost() const override {
    // Looked up by the Wake that the gem has now, so the step from 1 to 2 is priced at 1.
    return CostAt(_gemdata->TableData->WakeReqGroup, _gemdata->Wake);
  }
  void ShowThing() override;
  bool Refused() const override;
  void Send(Answer answer) override { GameInfo::Instance().Send_ReqWakeGem(_gemdata->GemUID, std::move(answer)); }
  void PlayScene() override { DirectorUIManager::Instance().PlayGemWakeUp(_gemdata); }

  std::shared_ptr<GemData> _gemdata;
};
DESCRIBE(UIGemGradeUpPopup, kGemTex, kGemOptUnitList)
OPERATIONS(UIGemGradeUpPopup, OnClick_BackBtn)
REGISTER_CLASS(UIGemGradeUpPopup)

void UIGemGradeUpPopup::ShowThing() {
  // A copy, so that raising Wake for the preview leaves the player's record alone.
  GemData next = *_gemdata;
  ++next.Wake;
  FLocalizeString::SetLabel(kNameLabel, next.TableData->Name);
  FLocalizeString::SetLabel(kLevelLabel, GameSupport::GetLevelText(+eTEXTID::LEVEL_TXT_NOW_LV, 1,
                                                                   GameSupport::GetGemMaxLevel(), false, false));
  ShowGrade(kGradeSpr, next.TableData->Grade);
  ShowGem(kGemTex, kWakeSpr, next);
  ShowOptions(kGemOptUnitList, _gemdata);
  // Options count from 0, so the current Wake is the index of the one to come: with Wake 2,
  // options 0 and 1 are there and slot 2 opens. With no slot left, nothing opens.
  if (const auto opens = static_cast<std::size_t>(_gemdata->Wake); opens < kGemOptUnitList.size())
    kGemOptUnitList[opens]->Open();
}

bool UIGemGradeUpPopup::Refused() const {
  const int level = GameSupport::GetGemMaxLevel();
  // The level is tested first, so a gem below the highest level hears about that even if it is
  // fully awakened.
  if (_gemdata->Level < level)
    Toast(Refusal::kOpensAtLevel, {level});
  else if (GameSupport::IsMaxWakeGem(*_gemdata))
    Toast(Refusal::kFullyAwakened);
  else
    return false;
  return true;
}

// The new option comes last.
class UIResultGemGradeUpPopup : public UIResultGradeUpPopup {
  CLASS(UIResultGemGradeUpPopup, UIResultGradeUpPopup)
 public:
  Part<TextureView> kGemTex;
  std::vector<Part<UIGemOptUnit>> kGemOptUnitList;
  std::vector<Part<SceneObject>> kNewOptEffList;

  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  Routine ShowNewOption();
};
DESCRIBE(UIResultGemGradeUpPopup, kGemTex, kGemOptUnitList, kNewOptEffList)
REGISTER_CLASS(UIResultGemGradeUpPopup)

void UIResultGemGradeUpPopup::InitComponent() {
  for (const Part<SceneObject>& effect : kNewOptEffList) effect->SwitchOn(false);
  Run(ShowNewOption(), "ShowNewOption");
}

void UIResultGemGradeUpPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  const auto gem = NamedGem();
  if (!gem) return;
  FLocalizeString::SetLabel(kNameLabel, gem->TableData->Name);
  FLocalizeString::SetLabel(kLevelLabel, GameSupport::GetLevelText(+eTEXTID::LEVEL_TXT_NOW_LV, gem->Level,
                                                                   GameSupport::GetGemMaxLevel(), false, false));
  ShowGrade(kGradeSpr, gem->TableData->Grade);
  ShowGem(kGemTex, kWakeSpr, *gem);
  ShowOptions(kGemOptUnitList, gem);
  // Covers the new option until ShowNewOption reveals it. With Wake 3 that is slot 2; with Wake 0
  // the -1 becomes a huge unsigned number and fails the test.
  if (const auto newest = static_cast<std::size_t>(gem->Wake - 1); newest < kGemOptUnitList.size())
    kGemOptUnitList[newest]->Lock();
}

Routine UIResultGemGradeUpPopup::ShowNewOption() {
  constexpr int kNewOption = 24;
  const auto gem = NamedGem();
  // A missing gem gives -1 as well, which turns into a huge index and ends the routine on the next
  // line.
  const auto newest = static_cast<std::size_t>(gem ? gem->Wake - 1 : -1);
  if (newest >= kGemOptUnitList.size()) co_return;
  co_yield Seconds(GetOpenAniTime());
  SoundManager::Instance().PlayUISnd(kNewOption);
  // Tested against its own list, which may be shorter than that of the options.
  if (newest < kNewOptEffList.size()) PlayEffect(*kNewOptEffList[newest]);
  co_yield Seconds(1);
  // Draws over the lock that Renewal put there. The routine's own pointer keeps the gem alive
  // through the waits.
  kGemOptUnitList[newest]->Opt(gem, static_cast<int>(newest), true);
}
