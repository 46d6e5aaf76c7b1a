/*
 * Lists the skills of the selected heroine and lets the player choose the one to train.
 * InitComponent stops camera and input and notes the current skill, which Renewal then marks among
 * the slots. A click on a slot finds the popup through ParentGO; the popup passes the skill's slot
 * to the training room and closes. OnDisabled gives camera, cursor and input back, however the
 * popup was closed.
 */
#include "game/app/BaseCustomInput.h"
#include "game/app/InputController.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/TrainingroomManager.h"
#include "game/battle/world/World.h"
#include "game/data/GameTable_Characters.h"
#include "game/rules/GameSupport.h"
#include "game/ui/battle/UISkillTrainingPanel.h"
#include "game/ui/framework/FLocalizeAtlas.h"

// A skill that can be tried.
class UISkillTrainingMenuSlot : public FSlot {
  CLASS(UISkillTrainingMenuSlot, FSlot)
 public:
  int kSlotIdx = 0;  // set by the template: the skill slot that it stands for
  Part<AtlasSprite> kSkillIconSpr;
  Part<PushButton> kSkillTrainingBtn;
  Part<AtlasSprite> kSpr;
  Part<TextLabel> kLabel;
  Part<AtlasSprite> kSelSpr;
  Part<TextLabel> kSelabel;
  std::vector<Ref<SceneObject>> kSkillCommds;

  void UpdateSlot(int selectIdx) {
    SetSelected(kSlotIdx == selectIdx);
    // A row that was found is kept, so the slot doesn't change with a later heroine; without a row
    // the search is repeated at each update.
    if (!m_skillInfo) SetSkillInfo();
    object().SwitchOn(m_skillInfo != nullptr);  // not everybody has as many
  }
  void SetSelected(bool selectFlag) {
    kSelSpr.Show(selectFlag);
    kSelabel.Show(selectFlag);
  }
  void SetSkillInfo();
  void OnClick_Slot();

 private:
  // Points into the game table, which owns the row.
  const UISkillTrainingPanel::SkillRow* m_skillInfo = nullptr;
};
DESCRIBE(UISkillTrainingMenuSlot, kSlotIdx, kSkillIconSpr, kSkillTrainingBtn, kSpr, kLabel, kSelSpr, kSelabel,
         kSkillCommds)
OPERATIONS(UISkillTrainingMenuSlot, OnClick_Slot)
REGISTER_CLASS(UISkillTrainingMenuSlot)

// All skills that can be tried. Camera and heroine wait while it is open.
class UISkillTrainingMenuPopup : public FComponent {
  CLASS(UISkillTrainingMenuPopup, FComponent)
 public:
  Part<PushButton> kSkillTrainingBtn;
  std::vector<Ref<UISkillTrainingMenuSlot>> kTrainingSkillSlot;

  void Plan(ScreenPlan& plan) const override {
    plan.NoButton("OnClick_SkillTrainingBtn").NoButton("OnClick_SkillTrainingMenuSlot");
  }
  void OnDisabled() override;
  void OnAfterFrame() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClick_SkillTrainingBtn(int skillIdx);
  void OnClick_CloseBtn() {
    // A popup that is closing already isn't closed a second time.
    if (!bClose()) OnClickClose();
  }
  void OnClick_SkillTrainingMenuSlot() {}

 private:
  static void PauseInput(bool pause);

  int m_selectId = 0;  // under test when it opened
};
DESCRIBE(UISkillTrainingMenuPopup, kSkillTrainingBtn, kTrainingSkillSlot)
OPERATIONS(UISkillTrainingMenuPopup, OnClick_SkillTrainingBtn, OnClick_CloseBtn, OnClick_SkillTrainingMenuSlot)
REGISTER_CLASS(UISkillTrainingMenuPopup)

void UISkillTrainingMenuSlot::SetSkillInfo() {
  const auto character = GameSupport::GetGameSeleteCharUID();
  const auto* row = character ? UISkillTrainingPanel::SkillOfSlot(*character, kSlotIdx) : nullptr;
  // m_skillInfo stays null here, and UpdateSlot then hides the slot.
  if (!row) return;
  m_skillInfo = row;
  kSkillIconSpr->sprite = row->Icon;
  // The localized picture is chosen after the icon's name is set and before its size is taken, so
  // that the size fits the picture shown.
  if (auto* language = kSkillIconSpr->Own<FLocalizeSprite>()) language->OnLocalize();
  kSkillIconSpr->TakeNativeSize();
  kSelabel->SetText("");
  FLocalizeString::SetLabel(kLabel, row->Name);
  UISkillTrainingPanel::ShowCommand(kSkillCommds, row->CommandIndex);
}

void UISkillTrainingMenuSlot::OnClick_Slot() {
  // Renewal sets ParentGO; before that a click does nothing.
  auto* menu = ParentGO ? ParentGO->Own<UISkillTrainingMenuPopup>() : nullptr;
  if (menu && m_skillInfo) menu->OnClick_SkillTrainingBtn(m_skillInfo->Slot);
}

void UISkillTrainingMenuPopup::PauseInput(bool pause) {
  const World* world = World::Current();
  // World, player and input may each be absent, and then there is nothing to pause.
  if (InputController* input = world && world->Player ? world->Player->Input().get() : nullptr) input->Pause(pause);
}

void UISkillTrainingMenuPopup::InitComponent() {
  if (const World* world = World::Current())
    world->InGameCamera->SetMode(InGameCamera::EMode::_COUNT, nullptr, 0);  // no mode moves it
  World::ShowCursor(true);
  PauseInput(true);
  // This must come before Renewal, which hands the number to the slots. Without a training room it
  // stays 0.
  if (const auto* room = TrainingroomManager::Instance()) m_selectId = room->kSkillSlotIdx;
}

void UISkillTrainingMenuPopup::OnDisabled() {
  Base::OnDisabled();
  World::ShowCursor(false);
  if (const World* world = World::Current()) {
    // Undoes the mode set in InitComponent; a new step there that holds something back needs its
    // counterpart here.
    world->InGameCamera->Mode = InGameCamera::EMode::DEFAULT;
    world->InGameCamera->EndTouch();
  }
  PauseInput(false);
}

void UISkillTrainingMenuPopup::OnAfterFrame() {
  Base::OnAfterFrame();
  if (BaseCustomInput::WentBack()) OnClick_CloseBtn();
}

void UISkillTrainingMenuPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  for (const Ref<UISkillTrainingMenuSlot>& slot : kTrainingSkillSlot) {
    if (!slot) continue;
    slot->ParentGO = &object();
    slot->UpdateSlot(m_selectId);
  }
}

void UISkillTrainingMenuPopup::OnClick_SkillTrainingBtn(int skillIdx) {
  // A second click while the popup closes must not change the skill again.
  if (bClose()) return;
  // The room gets its new skill before the popup closes.
  if (auto* room = TrainingroomManager::Instance()) room->SetSkillSlot(skillIdx);
  OnClickClose();
}
