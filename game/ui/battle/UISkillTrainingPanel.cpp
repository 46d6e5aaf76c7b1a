/*
 * Shows the skill under training with its command, and opens the menu of the others. SetSkill
 * stores a slot number, and Renewal looks up its row for the selected heroine and fills the
 * widgets. Each frame the panel checks which device was used last, to show the fitting key, and
 * whether the menu's key went down. The menu popup uses the same two static helpers for its slots.
 */
#include "game/ui/battle/UISkillTrainingPanel.h"

#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/world/World.h"
#include "game/data/CharData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

REGISTER_CLASS(UISkillTrainingPanel)

const GameTable::CharacterSkillPassive::Param* UISkillTrainingPanel::SkillOfSlot(const CharData& character, int slot) {
  // The first fitting row wins. It must have no parent (-1) and be of the type SELECT_NORMAL; the
  // pointer goes to the table's own row.
  for (const SkillRow& row : Tables::Game().CharacterSkillPassives)
    if (row.CharacterID == character.TableID && row.Slot == slot && row.ParentsID == -1 &&
        row.Type == +eCHARSKILLPASSIVETYPE::SELECT_NORMAL)
      return &row;
  return nullptr;
}

void UISkillTrainingPanel::ShowCommand(const std::vector<Ref<SceneObject>>& hints, int index) {
  // Null entries still count as places, and an index outside the list switches all hints off.
  for (std::size_t i = 0; i < hints.size(); ++i)
    if (hints[i]) hints[i]->SwitchOn(static_cast<int>(i) == index);
}

void UISkillTrainingPanel::SetSkill(int skillSlotIdx) {
  m_skillSlotIdx = skillSlotIdx;
  Renewal(true);
}

void UISkillTrainingPanel::OnEnabled() {
  PCObject->SwitchOn(false);
  Base::OnEnabled();
  // Forgetting the shown key makes ShowKey set it anew for the current device.
  m_shownKey = Key::kNone;
  kSkillTrainingBtn->ShowKeyMapping(m_shownKey);
  ShowKey();
}

// That of the device which was used last.
void UISkillTrainingPanel::ShowKey() {
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  if (!input || input->InputType != eInputType::KMGP) return;
  const int key = BaseCustomInput::UsedGamePadLast() ? Key::kPadView : Key::kTab;
  // This runs every frame, so the button is touched just when the key differs from the last one.
  if (std::exchange(m_shownKey, key) != key) kSkillTrainingBtn->ShowKeyMapping(key);
}

// The pointer is hidden while she trains.
void UISkillTrainingPanel::OnFrame() {
  Base::OnFrame();
  ShowKey();
  const World* world = World::Current();
  if (world && world->IsPause) return;  // the menu would give her back to the player
  if ((Input::WentDown(Key::kTab) || Input::WentDown(Key::kPadView)) && !bClose()) OnClick_SkillTrainingBtn();
}

void UISkillTrainingPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  const auto character = GameSupport::GetGameSeleteCharUID();
  const SkillRow* row = character ? SkillOfSlot(*character, m_skillSlotIdx) : nullptr;
  // Without a row the panel keeps showing the previous skill.
  if (!row) return;
  m_skillInfo = row;
  kSkillIconSpr->sprite = row->Icon;
  kSkillIconSpr->TakeNativeSize();
  FLocalizeString::SetLabel(kSkillName, row->Name);
  ShowCommand(kSkillCommands, row->CommandIndex);
}

void UISkillTrainingPanel::OnClick_SkillTrainingBtn() {
  if (_manager) _manager->ShowUI("SkillTrainingMenuPopup", true);
}

void UISkillTrainingPanel::UpdateKeyLabel() {
  const bool gamepad = BaseCustomInput::UsedGamePadLast();
  kLeftKeyLabel->SetText(gamepad ? "LT" : "Page\nUp");
  kRightKeyLabel->SetText(gamepad ? "RT" : "Page\nDown");
}
