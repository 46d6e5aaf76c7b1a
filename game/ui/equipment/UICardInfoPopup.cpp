/*
 * Shows one card in detail and leads on to what can be done with it. Take picks the card, either
 * an owned one or a fresh one built from a table row, and Renewal draws its values, skills, favor
 * and holder from _carddata. The buttons for growth first check ownership, limits and where the
 * card is in use, then open the matching popup. The holder button closes this popup and goes to
 * the character, facility or dispatch that uses the card. Locking, counting and browsing are
 * supplied to UIEquipInfoPopup through overrides.
 */
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Rooms.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/CardSkillView.h"
#include "game/ui/character/SkillTools.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/SkillMaterials.h"
#include "game/ui/equipment/UICardTypeChangePopup.h"
#include "game/ui/equipment/UIEquipInfoPopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIStatusUnit.h"
#include "game/ui/inventory/UIItemPanel.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/UIMainPanel.h"

class UICardInfoPopup : public UIEquipInfoPopup {
  CLASS(UICardInfoPopup, UIEquipInfoPopup)
 public:
  Part<TextureView> kCardTex;  // a tap makes it large, another one small again
  Part<TextLabel> kLuckLabel;
  Part<UIStatusUnit> kStatusUnit_HP, kStatusUnit_DEF;
  Part<AtlasSprite> kTypeSpr;
  Part<TextLabel> kTypeLabel;
  Part<TextLabel> kSkillNameLabel, kSkillLevelLabel, kSkillDesceLabel;
  Part<SceneObject> kMainSkill;
  Part<TextLabel> kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel, kMainSkillDesceLabel;
  Part<SceneObject> kFavor;
  Part<AtlasSprite> kFavorGaugeSpr;
  Part<TextLabel> kFavorLevelLabel;
  Part<PushButton> kSkillLevelUpBtn, kChangeAttrBtn;
  Part<AtlasSprite> kGradeUpNoticeSpr, kSkillLevelUpNoticeSpr;

  void OnClick_CardBtn();
  void OnClick_EquipBtn();
  void OnClick_LevelUpBtn();
  void OnClick_GradeUpBtn();
  void OnClick_SkillLevelUpBtn();
  void OnBtnChangeAttr();

  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;

 private:
  // The values are animation indexes; kClips is their count and ends the loop in OnClick_CardBtn,
  // so a new clip goes before it.
  enum Clip { kOpen, kClose, kSmall, kLarge, kClips };

  Keys KindKeys() const override { return {UIValue::EParamType::CardUID, UIValue::EParamType::CardTableID, 1071, 3}; }
  bool Take(std::int64_t uid, int row) override;
  Uids Shown(const UIItemPanel& inventory) const override { return UidsOf(inventory.CardList()); }
  int OwnedCount() const override { return static_cast<int>(GameInfo::Instance().CardList().size()); }
  int KeptBy() const override;
  void SendLock(bool locked, Answer answer) override;
  void ShowValues();
  void ShowSkills();
  void ShowFavor();
  void ShowUser();
  bool IsPlaced() const;  // and says so

  std::shared_ptr<CardData> _carddata;  // of a row alone: one as it is when it is new
  bool _bLarge = false;
};
DESCRIBE(UICardInfoPopup, kCardTex, kLuckLabel, kStatusUnit_HP, kStatusUnit_DEF, kTypeSpr, kTypeLabel, kSkillNameLabel,
         kSkillLevelLabel, kSkillDesceLabel, kMainSkill, kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel,
         kMainSkillDesceLabel, kFavor, kFavorGaugeSpr, kFavorLevelLabel, kSkillLevelUpBtn, kChangeAttrBtn,
         kGradeUpNoticeSpr, kSkillLevelUpNoticeSpr)
OPERATIONS(UICardInfoPopup, OnClick_CardBtn, OnClick_EquipBtn, OnClick_LevelUpBtn, OnClick_GradeUpBtn,
           OnClick_SkillLevelUpBtn, OnBtnChangeAttr)
REGISTER_CLASS(UICardInfoPopup)

bool UICardInfoPopup::Take(std::int64_t uid, int row) {
  // A UID of -1 asks for a card the player need not own: it is built new from the table row. Other
  // UIDs are looked up and may find nothing, which makes Take return false.
  _carddata = uid == -1 ? std::make_shared<CardData>(-1, row) : GameInfo::Instance().GetCardData(uid);
  return _carddata && _carddata->TableData;
}

void UICardInfoPopup::InitComponent() {
  Base::InitComponent();
  // Resets the flag and, if the picture was left large, rewinds that clip, so flag and picture
  // start in step.
  if (std::exchange(_bLarge, false)) RewindAnimation(kLarge);
}

// ---- What it shows

void UICardInfoPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // The helpers below dereference the card and its table row without checks of their own.
  if (!_carddata || !_carddata->TableData) return;
  ShowValues();
  ShowSkills();
  ShowFavor();
  ShowUser();
  const CardData& card = *_carddata;
  ShowMenu(card.Lock, GameSupport::IsMaxLevelCard(card), GameSupport::IsMaxWakeCard(card));
  kSkillLevelUpBtn.Show(IsOwned());
  kSkillLevelUpBtn->SwitchOn(!GameSupport::IsMaxSkillLevelCard(card));
  kGradeUpNoticeSpr.Show(IsOwned() && GameSupport::IsCardWakeUp(card, true));
  kSkillLevelUpNoticeSpr.Show(IsOwned() && GameSupport::IsCardSkillUp(card, true));
  kChangeAttrBtn.Show(false);
}

void UICardInfoPopup::ShowValues() {
  const CardData& card = *_carddata;
  const GameTable::Card::Param& row = *card.TableData;
  // An unowned card has no progress to show, so its gauge stays at 0.
  ShowLooks({row.Name, row.Grade, card.Level, GameSupport::GetMaxLevelCard(card),
             IsOwned() ? GameSupport::GetCardLevelExpGauge(card, card.Level, card.Exp) : 0, row.AcquisitionID});
  ShowWake(kWakeSpr, card.Wake);
  kCardTex->texture = CardPicture(card);
  FLocalizeString::SetLabel(kLuckLabel, "0");
  kStatusUnit_HP->InitStatusUnit(+eTEXTID::STAT_HP, card.GetCardHP());
  kStatusUnit_DEF->InitStatusUnit(+eTEXTID::STAT_DEF, card.GetCardDEF());
  kTypeSpr->sprite = "SupporterType_" + std::to_string(card.Type);
  // The type names are consecutive text ids: type 2 reads CARDTYPE + 2, and the sprite above is
  // SupporterType_2.
  FLocalizeString::SetLabel(kTypeLabel, +eTEXTID::CARDTYPE + card.Type);
}

void UICardInfoPopup::ShowSkills() {
  const CardData& card = *_carddata;
  CardSubSkillView{kSkillNameLabel, kSkillLevelLabel, kSkillDesceLabel}.Show(card, card.SkillLv);
  CardSkillView{kMainSkill, kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel, kMainSkillDesceLabel}.Show(
      &card);
}

void UICardInfoPopup::ShowFavor() {
  // Looked up by TableID, not by UID, so copies of the same card show the same favor. Without a
  // book entry the whole favor part is switched off.
  const auto book = IsOwned() ? GameInfo::Instance().GetCardBookData(_carddata->TableID) : nullptr;
  kFavor->SwitchOn(book != nullptr);
  if (!book) return;
  kFavorGaugeSpr->fill = GameSupport::GetCardFavorLevelExpGauge(book->TableID, book->FavorLevel, book->FavorExp);
  FLocalizeString::SetLabel(kFavorLevelLabel, std::to_string(book->FavorLevel));
}

void UICardInfoPopup::ShowUser() {
  constexpr int kDispatch = 2315;
  const GameInfo& info = GameInfo::Instance();
  const auto character = info.GetEquiCardCharData(Uid());
  const auto facility = info.GetEquiCardFacilityData(Uid());
  if (!IsOwned()) return ShowHolder("", "");
  // Dispatch comes first, then facility, then character; the first match names the holder. A
  // facility or character without its table row is passed over.
  if (info.GetUsingDispatchData(Uid())) return ShowHolder("Set_Facility_SptDispatch.png", Text(kDispatch));
  if (facility && facility->TableData)
    return ShowHolder("Set_" + GameSupport::GetFacilityIconName(*facility), Text(facility->TableData->Name));
  if (character && character->TableData)
    return ShowHolder("Set_Chara_" + character->TableData->Icon + ".png", Text(character->TableData->Name));
  ShowHolder("", "");
}

void UICardInfoPopup::OnClick_CardBtn() {
  // A tap during a clip, opening and closing included, is dropped; otherwise _bLarge could stop
  // matching the picture.
  for (int clip = 0; clip < kClips; ++clip)
    if (IsPlayAnimtion(clip)) return;
  PlayAnimtion(_bLarge ? kSmall : kLarge);
  _bLarge = !_bLarge;
}

void UICardInfoPopup::OnClickClose() {
  RenewLobby({"CharInfoPanel"});
  Base::OnClickClose();
}

// ---- What can be done with it

int UICardInfoPopup::KeptBy() const {
  // A lock is reported before a placement when both apply; 0 means that nothing keeps the card.
  if (_carddata->Lock) return Refusal::kLocked;
  return IsSpare(*_carddata) ? 0 : Refusal::kPlaced;
}

void UICardInfoPopup::SendLock(bool locked, Answer answer) {
  GameInfo::Instance().Send_ReqSetLockCardList({Uid()}, {locked}, std::move(answer));
}

void UICardInfoPopup::OnClick_EquipBtn() {
  const GameInfo& info = GameInfo::Instance();
  const auto character = info.GetEquiCardCharData(Uid());
  const auto facility = info.GetEquiCardFacilityData(Uid());
  if (bClose() || (!character && !facility && !info.GetUsingDispatchData(Uid()))) return;
  // Calls the base close, not the override, so RenewLobby isn't called for CharInfoPanel on the
  // way out. The holders were fetched beforehand, as they decide where to go after the closing.
  Base::OnClickClose();
  if (character) return GoToHeroine(*character, eCHARINFOTAB::SUPPORTER);
  if (facility) return GoToFacility(*facility);
  if (!_manager) return;
  if (_manager->IsActiveUI("ItemPanel")) _manager->HideUI("ItemPanel");
  if (auto* main = _manager->GetUI<UIMainPanel>("MainPanel")) main->OnClick_CardDispatch();
}

// True means the card is busy and the player has been told, so callers just stop. A facility is
// named before a dispatch; a card worn by a character doesn't count.
bool UICardInfoPopup::IsPlaced() const {
  constexpr int kOnMission = 3218;
  const GameInfo& info = GameInfo::Instance();
  const bool inFacility = info.GetEquiCardFacilityData(Uid()) != nullptr;
  if (!inFacility && !info.GetUsingDispatchData(Uid())) return false;
  Toast(inFacility ? Refusal::kInFacility : kOnMission);
  return true;
}

void UICardInfoPopup::OnClick_LevelUpBtn() {
  if (!IsOwned() || !_carddata || bClose()) return;
  // The limit is tested before IsPlaced, so a card at its top level gets that message even while
  // in use.
  if (GameSupport::IsMaxLevelCard(*_carddata)) return Toast(Refusal::kTopLevel);
  if (!IsPlaced()) Open("CardLevelUpPopup");
}

void UICardInfoPopup::OnClick_GradeUpBtn() {
  if (!IsOwned() || !_carddata || bClose()) return;
  if (GameSupport::IsMaxWakeCard(*_carddata)) return Toast(Refusal::kTopGrade);
  if (!IsPlaced()) Open("CardGradeUpPopup");
}

void UICardInfoPopup::OnClick_SkillLevelUpBtn() {
  constexpr int kNoMaterial = 3125;
  if (!IsOwned() || !_carddata || bClose()) return;
  if (GameSupport::IsMaxSkillLevelCard(*_carddata)) return Toast(Refusal::kTopGrade);
  if (SkillMaterials(*_carddata).empty()) return Toast(kNoMaterial);
  if (!IsPlaced()) Open("CardSkillLevelUpPopup");
}

void UICardInfoPopup::OnBtnChangeAttr() {
  if (!IsOwned() || !_carddata || bClose()) return;
  // Stricter than the other buttons: a locked card is turned away too. A nonzero reason doubles as
  // the message id.
  if (const int reason = KeptBy()) return Toast(reason, {Text(KindKeys().name)});
  // A missing manager, a missing popup or one of another type all end as null, since dynamic_cast
  // passes null through.
  auto* change = dynamic_cast<UICardTypeChangePopup*>(_manager ? _manager->GetUI("CardTypeChangePopup") : nullptr);
  if (!change) return;
  // Handed over before the popup is shown, so that the card is in place when it becomes active.
  change->SetCardData(_carddata);
  change->SetUIActive(true, true);
}
