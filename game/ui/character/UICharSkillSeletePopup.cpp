/*
 * Lets the player look through the skills for one of a heroine's places and learn, equip or
 * release them. InitComponent reads heroine and place from UIValue, gathers her skills and makes
 * the first choice through SetSeleteSkill, which stores the id, starts the film and calls Renewal.
 * Renewal draws everything from _chardata, _seleteslot and _seleteskillid. Equipping and releasing
 * send the full set of places, and a good answer closes the popup; learning is left to
 * SkillPassvieLeveUpPopup.
 */
#include "game/ui/character/UICharSkillSeletePopup.h"

#include <algorithm>

#include "game/app/ResourceMgr.h"
#include "game/app/VoiceMgr.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/SkillTools.h"
#include "game/ui/character/UISkillPassvieLeveUpPopup.h"
#include "game/ui/character/UISkillSeleteListSlot.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyCamera.h"
#include "game/ui/lobby/LobbyScreens.h"

REGISTER_CLASS(UICharSkillSeletePopup)

using Param = UIValue::EParamType;

// The lobby behind it is drawn plainly; afterwards as the player's options say.
static void FineLobby(bool fine) {
  constexpr int kMedium = 1;
  LobbyCamera* camera = Lobby::HasInstance() ? Lobby::Instance().lobbyCamera.get() : nullptr;
  // Asking for the fine picture isn't enough: with Graphic at 2 the effects come back, at 1 or 0
  // they stay off.
  if (camera) camera->EnablePostProcess(fine && FSaveData::Instance().Graphic > kMedium);
}

void UICharSkillSeletePopup::OnDisabled() {
  Base::OnDisabled();
  FineLobby(true);
}

void UICharSkillSeletePopup::InitComponent() {
  FineLobby(false);
  // The old choice is dropped before the heroine is looked up, so that an early return doesn't
  // leave the last opening's skill or film behind.
  _seletedskillslot = {};
  _seleteskillid = 0;
  SetVideoActive("");
  UIValue& values = UIValue::Instance();
  _chardata = GameInfo::Instance().GetCharData(values.GetValueOr<std::int64_t>(Param::CharSelUID, 0));
  if (!_chardata || !_chardata->TableData) return;
  // A place past the end becomes the last one: with four places, 9 turns into 3.
  _seleteslot = std::min<std::size_t>(values.GetValueOr<std::size_t>(Param::CharEquipSkillSlot, 0),
                                      _chardata->EquipSkill.size() - 1);
  _skilllist = Tables::Game().FindAllCharacterSkillPassive([this](const SkillRow& row) {
    return row.CharacterID == _chardata->TableID && row.ParentsID == -1 &&
           row.Type == +eCHARSKILLPASSIVETYPE::SELECT_NORMAL;
  });
  // 0 stands for an empty place. Then the skill whose Slot is 1 is chosen to begin with, otherwise
  // the one that is equipped.
  const int equipped = _chardata->EquipSkill[_seleteslot];
  auto wanted = std::ranges::find_if(
      _skilllist, [equipped](const SkillRow* row) { return equipped == 0 ? row->Slot == 1 : row->ID == equipped; });
  // With no match the first skill is taken. If there are no skills at all, wanted is still the end
  // iterator, and the size check below keeps it from being dereferenced.
  if (wanted == _skilllist.end()) wanted = _skilllist.begin();
  // _skilllist and kSkillSlotList run in parallel, so the skill's position also finds its view.
  const auto place = static_cast<std::size_t>(wanted - _skilllist.begin());
  if (place < std::min(_skilllist.size(), kSkillSlotList.size()))
    SetSeleteSkill((*wanted)->ID, kSkillSlotList[place].get());
}

// An unknown id leaves the present choice untouched. The id is stored before Renewal, which reads
// it; the slot is kept to be handed to the learning popup.
void UICharSkillSeletePopup::SetSeleteSkill(int id, UISkillSeleteListSlot* slot) {
  const SkillRow* row = Tables::Game().FindCharacterSkillPassive(id);
  if (!row) return;
  _seleteskillid = id;
  _seletedskillslot = slot;
  SetVideoActive(row->SkillMovie);
  Renewal(true);
}

void UICharSkillSeletePopup::OnCreated() {
  Base::OnCreated();
  // The film starts again whenever it ends, so it runs in a loop.
  kCharSkilMovielTex->atEnd = Bound(kCharSkilMovielTex.get(), &FilmView::Play);
}

// The picture and the film exclude each other: without a name, or when the loader yields no film,
// the heroine's picture shows.
void UICharSkillSeletePopup::SetVideoActive(const std::string& movie) {
  Film* film = movie.empty() ? nullptr : ResourceMgr::Instance().LoadResourceFromCache<Film>("Movie/Skill/" + movie);
  kCharSkillSpr.Show(!film);
  kCharSkilMovielTex.Show(film != nullptr);
  kCharSkilMovielTex->film = film;
  kCharSkilMovielTex->Play();
}

// ---- What it shows

void UICharSkillSeletePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!_chardata || !_chardata->TableData) return;
  // Views without a skill are hidden and not updated: with six views and four skills, the last two
  // go.
  for (std::size_t i = 0; i < kSkillSlotList.size(); ++i) {
    kSkillSlotList[i].Show(i < _skilllist.size());
    if (i >= _skilllist.size()) continue;
    kSkillSlotList[i]->ParentGO = &object();
    kSkillSlotList[i]->UpdateSlot(static_cast<int>(i), _chardata, true);
  }
  FLocalizeString::SetLabel(kSkillSlotNumLabel, std::to_string(_seleteslot + 1));
  kCharSkillSpr->texture = LoadIcon("Char/Full/Full_" + _chardata->TableData->Icon + ".png");
  const SkillRow* row = Tables::Game().FindCharacterSkillPassive(_seleteskillid);
  if (!row) return;
  ShowSkill(*row);
  ShowButtons(*row);
  ShowCardConditions();
}

void UICharSkillSeletePopup::ShowSkill(const SkillRow& row) {
  const bool learnt = LearntSkill(*_chardata, row.ID);
  FLocalizeString::SetLabel(kSkillNameLabel, row.Name);
  FLocalizeString::SetLabel(kSkillDescLabel, row.Desc);
  FLocalizeString::SetLabel(kSkillTimeLabel, row.CoolTime != 0 ? Text(Phrase::kSeconds, {row.CoolTime}) : "-");
  // The text of a skill not yet learnt is drawn half transparent.
  kSkillDescLabel->colour.a = kSkillTimeLabel->colour.a = learnt ? 1 : 0.5f;
  kSkillOpenSpr->sprite = "SkillSlot_00";
  kSkillNameSpr->sprite = row.Icon;
  kSkillTypeSpr.Show(row.GroupID > 0);
  // The group is part of the sprite's name, so 3 gives SkillType_03. Group 0 means none, and the
  // sprite is hidden above.
  kSkillTypeSpr->sprite = "SkillType_0" + std::to_string(row.GroupID);
  for (std::size_t i = 0; i < kSkillCommandList.size(); ++i)
    kSkillCommandList[i]->SwitchOn(static_cast<int>(i) == row.CommandIndex);
}

// The state follows from three questions: is the skill in this place, is it learnt, is she old
// enough for it. With a LimitLevel of 30, an unlearnt skill shows the lock at level 29 and the
// learning button at 30. A skill in another of her places still shows the equip button;
// OnClick_EquipBtn turns that tap away.
void UICharSkillSeletePopup::ShowButtons(const SkillRow& row) {
  constexpr int kFromLevel = 1028;
  const bool equipped = _chardata->EquipSkill[_seleteslot] == row.ID;
  const bool learnt = LearntSkill(*_chardata, row.ID);
  // No cost is looked up for a learnt skill, which rules out both the lock and the learning
  // button.
  const GameTable::ItemReqList::Param* cost = learnt ? nullptr : Tables::Game().FindItemReqList(row.ItemReqListID);
  const bool tooEarly = cost && _chardata->Level < cost->LimitLevel;
  kReleaseBtn.Show(equipped);
  kEquipBtn.Show(!equipped && learnt);
  kSkillGetBtn.Show(cost && !tooEarly);
  kDisableSpr.Show(tooEarly);
  kSkilLock->SwitchOn(tooEarly);
  // Past this line cost can't be null, since tooEarly requires it.
  if (!tooEarly) return;
  FLocalizeString::SetLabel(kDisableLabel, kFromLevel, {cost->LimitLevel});
  FLocalizeString::SetLabel(kLockLevelLabel, +eTEXTID::LEVEL_TXT_NOW_LV, {cost->LimitLevel});
}

void UICharSkillSeletePopup::ShowCardConditions() {
  constexpr int kCondition = 4200;
  const std::vector<const SkillRow*> rows = ConditionsOf(_seleteskillid);
  // The four lists are indexed together, so the shortest sets the limit; conditions beyond it
  // aren't shown.
  const std::size_t places = std::min(
      {kSkillCondSprList.size(), kSkillCondNameList.size(), kSkillCondEffLabelList.size(), kSkillCondHideList.size()});
  for (std::size_t i = 0; i < places; ++i) {
    const bool shown = i < rows.size();
    const Part<TextLabel>&name = kSkillCondNameList[i], &effect = kSkillCondEffLabelList[i];
    kSkillCondSprList[i].Show(shown);
    name.Show(shown);
    effect.Show(shown);
    kSkillCondHideList[i]->SwitchOn(shown && !GameSupport::IsCharSkillCond(*_chardata, *rows[i]));
    if (!shown) continue;
    kSkillCondSprList[i]->sprite = "SupporterType_" + std::to_string(CardKindOf(*rows[i]));
    // The texts lie in a row by CondType: type 3 takes text 4203.
    FLocalizeString::SetLabel(name, kCondition + rows[i]->CondType, {rows[i]->CondValue});
    FLocalizeString::SetLabel(effect, rows[i]->Desc);
  }
}

// ---- Taps

void UICharSkillSeletePopup::OnClick_EquipBtn() {
  constexpr int kHasAPlace = 3099, kOneOfItsGroup = 3113;
  if (!_chardata || !LearntSkill(*_chardata, _seleteskillid) || bClose()) return;
  // A skill can stand in one place only, whichever that is.
  if (_chardata->IsEquipSkill(_seleteskillid)) return Toast(kHasAPlace);
  const SkillRow* chosen = Tables::Game().FindCharacterSkillPassive(_seleteskillid);
  // Two skills of the same group above 0 can't be equipped together. The place being changed is
  // skipped, because its skill is about to go: a group 2 skill may replace another of group 2, but
  // not join one in a different place. Group 0 has no such limit.
  for (std::size_t place = 0; place < _chardata->EquipSkill.size(); ++place) {
    const SkillRow* other =
        place == _seleteslot ? nullptr : Tables::Game().FindCharacterSkillPassive(_chardata->EquipSkill[place]);
    if (other && other->GroupID > 0 && other->GroupID == chosen->GroupID)
      return MessageToastPopup::Show(Text(kOneOfItsGroup, {Text(other->Name)}));
  }
  Apply(_seleteskillid);
}

void UICharSkillSeletePopup::OnClick_ReleaseBtn() {
  if (_chardata && !bClose()) Apply(0);
}

// Works on a copy of all places and changes one; 0 empties it. _chardata itself isn't touched
// here, so a refused request leaves nothing to undo.
void UICharSkillSeletePopup::Apply(int skill) {
  auto skills = _chardata->EquipSkill;
  skills[_seleteslot] = skill;
  GameInfo::Instance().Send_ReqApplySkillInChar(_chardata->CUID, skills,
                                                Bound(this, &UICharSkillSeletePopup::OnNetCharSkillEquip));
}

void UICharSkillSeletePopup::OnNetCharSkillEquip(int result, const PktMsgType*) {
  // On failure the popup stays open and the lobby isn't renewed.
  if (result != 0) return;
  RenewLobby({"TopPanel", "GoodsPopup", "CharInfoPanel"});
  OnClickClose();
  VoiceMgr::Instance().PlayChar(eVOICECHAR::SkillSet, _chardata->TableID);
  if (GameSupport::IsTutorial()) GameSupport::TutorialNext();
}

void UICharSkillSeletePopup::OnClick_SkillGet() {
  if (!_manager || bClose()) return;
  auto* popup = dynamic_cast<UISkillPassvieLeveUpPopup*>(_manager->GetUI("SkillPassvieLeveUpPopup"));
  // The chosen slot may be gone or never set, so it is handed over only if it exists. Slot and id
  // are both in place before the popup is shown.
  if (popup && _seletedskillslot) popup->SetSkillSlot(_seletedskillslot.get());
  UIValue::Instance().SetValue(Param::CharSkillPassiveID, _seleteskillid);
  _manager->ShowUI("SkillPassvieLeveUpPopup", true);
}
