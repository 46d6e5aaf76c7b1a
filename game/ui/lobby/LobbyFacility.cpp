/*
 * Runs one facility's room: its members' objects, effects and sound, the heroine who works there,
 * and the show when a level is gained. InitLobbyFacility gathers the members into _facilitydata;
 * the same index then finds a member's object and effect. Working members go through
 * ActiveFacilityEffect, the others through DisableFacilityEffect. An upgrade runs from
 * SetFacilityUpGrade through a timed effect to FacilityActivation, which may open a new member
 * before ShowPanels brings the panels back. SetRenderTexture lends the room's camera to a widget.
 */
#include "game/ui/lobby/LobbyFacility.h"

#include "engine/audio/SoundSource.h"
#include "engine/effects/Particles.h"
#include "engine/render/OffscreenTarget.h"
#include "engine/render/SceneCamera.h"
#include "engine/ui/TextureView.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/FSaveData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Rooms.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/lobby/LobbyPlayer.h"
#include "game/ui/lobby/LobbyScreens.h"

REGISTER_CLASS(LobbyFacility)

// Those with a heroine at work have one member; the others have several, whose effects are numbered.
struct LobbyFacility::Kind {
  std::string_view effectType;
  const char* sound;
  bool loops;
  bool heroine;
  const char* levelUp;
  const char* opening;
};

const LobbyFacility::Kind* LobbyFacility::KindOf(const FacilityData& facility) {
  static constexpr Kind kKinds[] = {
      {"FAC_CHAR_EXP", "ui_facility01_loop", true, true, "01_levelup", "01_appear"},
      {"FAC_CHAR_SP", "ui_facility02_laser", false, true, "02_levelup", "02_appear"},
      {"FAC_WEAPON_EXP", "ui_facility03_loop", true, false, "03_levelup_0{0}", "03_appear_0{0}"},
      {"FAC_ITEM_COMBINE", "ui_facility04_laser", true, false, "04_levelup_0{0}", "04_appear_0{0}"},
  };
  // Without a table row, or with a type that isn't listed, the answer is null, and callers then do
  // without the sound, the heroine and the level effects.
  if (!facility.TableData) return nullptr;
  for (const Kind& kind : kKinds)
    if (kind.effectType == facility.TableData->EffectType) return &kind;
  return nullptr;
}

void LobbyFacility::OnEnabled() {
  if (!m_FacilityCamera && kFacilityCamera) m_FacilityCamera = kFacilityCamera->Own<SceneCamera>();
  kUpgreadEffectFlag = {};
}

// ---- What its members show

void LobbyFacility::InitLobbyFacility(const Facility& facilitydata) {
  // The list is emptied before the check, so a call without a usable facility leaves no members
  // behind.
  _facilitydata.clear();
  if (!facilitydata || !facilitydata->TableData) return;
  // Source and clip are made on the first call and kept; the sound itself waits until a member is
  // found at work.
  if (!m_activeAudioSource) {
    m_activeAudioSource = object().Attach<SoundSource>();
    m_activeAudioSource->playOnLive = false;
    m_activeAudioSource->volume = FSaveData::Instance().GetSEVolume();
    m_activeAudioSource->group = SoundManager::Instance().GetAudioMixer(SoundManager::eSoundType::UI);
  }
  if (const Kind* kind = KindOf(*facilitydata); kind && !m_activeAudioClip) {
    m_activeAudioClip = ResourceMgr::Instance().LoadFromAssetBundle<SoundClip>(
        "sound", "Sound/UI/" + std::string(kind->sound) + ".wav");
    m_activeAudioSource->clip = m_activeAudioClip;
    m_activeAudioSource->loops = kind->loops;
  }

  // Members are those with the same ParentsID, in the order of the account's list. That order
  // decides which object and effect each one gets.
  const int group = facilitydata->TableData->ParentsID;
  for (const Facility& each : GameInfo::Instance().FacilityList())
    if (each->TableData && each->TableData->ParentsID == group) _facilitydata.push_back(each);
  for (std::size_t i = 0; i < _facilitydata.size() && i < kFacilityObj.size(); ++i) {
    const FacilityData& member = *_facilitydata[i];
    // A member that is open but idle shows its object without its effect.
    if (kFacilityObj[i]) kFacilityObj[i]->SwitchOn(member.IsOpenOrWorking());
    if (member.IsWorking())
      ActiveFacilityEffect(static_cast<int>(i));
    else
      DisableFacilityEffect(static_cast<int>(i));
  }
}

static SceneObject* At(const std::vector<Ref<SceneObject>>& objects, int index) {
  // The cast turns -1 into the largest size_t, so a negative index fails the same check as one
  // past the end, and both give null.
  const auto place = static_cast<std::size_t>(index);
  return place < objects.size() ? objects[place].get() : nullptr;
}

void LobbyFacility::ActiveFacilityEffect(int idx) {
  // A facility without effects gets neither sound nor heroine.
  if (kEffects.empty()) return;
  if (m_activeAudioSource) m_activeAudioSource->Play();
  if (SceneObject* effect = At(kEffects, idx)) effect->SwitchOn(true);
  const auto member = static_cast<std::size_t>(idx);
  // An index outside the members gives no kind, so Create_FacilityChar is reached only with at
  // least one member and may take the front one.
  const Kind* kind = member < _facilitydata.size() ? KindOf(*_facilitydata[member]) : nullptr;
  if (kind && kind->heroine) Create_FacilityChar();
}

void LobbyFacility::DisableFacilityEffect(int idx) {
  // This halts the routines and pending calls of the whole facility, not just of this member, so a
  // routine that must survive has to start after the members were gone through.
  HaltAll();
  DropCalls();
  if (kEffects.empty()) return;
  if (SceneObject* effect = At(kEffects, idx)) effect->SwitchOn(false);
  // All members share one sound: with effects 0 and 1 on, switching off 1 leaves it playing, and
  // only switching off 0 as well stops it.
  const bool quiet = std::none_of(kEffects.begin(), kEffects.end(),
                                  [](const Ref<SceneObject>& effect) { return effect && effect->ownSwitch(); });
  if (quiet && m_activeAudioSource) m_activeAudioSource->Stop();
  if (m_Unit) m_Unit->object().SwitchOn(false);
}

// Without an index the first effect goes off and the sound stops, whatever the other effects show.
// Routines are halted only if there is a heroine.
void LobbyFacility::DisableFacilityEffect() {
  if (SceneObject* effect = At(kEffects, 0)) effect->SwitchOn(false);
  if (m_activeAudioSource) m_activeAudioSource->Stop();
  if (!m_Unit) return;
  HaltAll();
  DropCalls();
  m_Unit->object().SwitchOn(false);
}

// ---- Who works in it

void LobbyFacility::Create_FacilityChar() {
  if (m_Unit) RemoveNow(&m_Unit->object());
  const FacilityData& facility = *_facilitydata.front();
  m_UnitID = facility.Selete;
  m_Unit = GameSupport::CreateLobbyPlayer(GameInfo::Instance().GetCharData(m_UnitID));
  // RemainTime is the moment when the work ends, not a span, as it is held against the server's
  // clock. An end equal to the current time counts as over.
  const bool over = facility.RemainTime <= GameSupport::GetCurrentServerTime();
  // Finished work must be closed even when she couldn't be made, since ActiveFacilityEffect has
  // already started the effect and the sound.
  if (!m_Unit) return over ? CompleteFacility() : void();
  m_Unit->object().HangUnder(&object(), false);
  if (kPlayPos) m_Unit->object().SetLocal(kPlayPos->local());
  m_Unit->CharLight_On();
  if (const GameTable::Costume::Param* costume = m_Unit->costumeUnit()->Param) {
    m_Unit->costumeUnit()->ShowObject(costume->InGameOnly, false);
    m_Unit->costumeUnit()->ShowObject(costume->LobbyOnly, true);
  }

  // This comes after she was placed and dressed, because CompleteFacility leaves her standing in
  // the room.
  if (over) return CompleteFacility();
  // The sound of this kind doesn't loop, so a routine starts it anew with each round of her work.
  // The other kind has a looping sound and needs a single call.
  if (facility.TableData->EffectType == "FAC_CHAR_SP") {
    Run(FacilityAni_Skill(), "FacilityAni_Skill");
  } else {
    m_Unit->ShowShadow(false);
    m_Unit->PlayAniImmediate(eAnimation::Lobby_Facility_EXP, eFaceAnimation::Facility, 0);
  }
}

// A round of her work: the light strikes three times.
Routine LobbyFacility::FacilityAni_Skill() {
  constexpr float kSecondStrike = 2.1f, kThirdStrike = 3.1f;
  std::vector<Particles*> particles;
  if (SceneObject* effect = At(kEffects, 0)) particles = effect->BelowAll<Particles>(true);
  // The routine sleeps between rounds, so the sparks are held as Refs, and those that have gone
  // meanwhile are skipped.
  const std::vector<Ref<Particles>> sparks(particles.begin(), particles.end());
  while (object().Live() && m_Unit) {
    const float length = m_Unit->PlayAniImmediate(eAnimation::Lobby_Facility_Skill, eFaceAnimation::Facility, 0);
    m_activeAudioSource->volume = FSaveData::Instance().GetSEVolume();
    m_activeAudioSource->Play();
    // With the Play above, the sound is heard at 0, 2.1 and 3.1 seconds of a round; the later two
    // are layered over the source's own clip.
    Later("AcvieSndPlayInvoke", kSecondStrike, &LobbyFacility::AcvieSndPlayInvoke);
    Later("AcvieSndPlayInvoke", kThirdStrike, &LobbyFacility::AcvieSndPlayInvoke);
    for (const Ref<Particles>& each : sparks) {
      if (!each) continue;
      each->Stop(true, true);
      each->Play();
    }
    co_yield Seconds(length);
    if (length <= 0) co_return;  // she doesn't know this work
  }
}

void LobbyFacility::AcvieSndPlayInvoke() {
  if (m_activeAudioSource) m_activeAudioSource->Layer(m_activeAudioClip.get());
}

// Unlike DisableFacilityEffect, this ends the work but keeps the heroine in view, back in her idle
// clip unless that is already the current one.
void LobbyFacility::CompleteFacility() {
  HaltAll();
  // Strikes that are still due would otherwise sound after the work has ended.
  DropCalls();
  if (m_activeAudioSource && m_activeAudioSource->Sounding()) m_activeAudioSource->Stop();
  if (kEffects.empty()) return;
  if (SceneObject* effect = At(kEffects, 0)) effect->SwitchOn(false);
  if (m_Unit && m_Unit->aniEvent()->curAniType() != eAnimation::Idle01) m_Unit->PlayAniImmediate(eAnimation::Idle01);
}

// ---- A level was gained

void LobbyFacility::SetFacilityData(const Facility& facilitydata) {
  // The member is replaced in its place, so it keeps its index and with it its object and effect.
  // A facility that isn't in the list is ignored.
  for (Facility& member : _facilitydata)
    if (member->TableID == facilitydata->TableID) {
      member = facilitydata;
      return;
    }
}

SceneObject* LobbyFacility::CreateEffect(const std::string& name, std::size_t slot) {
  // The effect hangs under the parent of the member's object, not under the object, so it doesn't
  // depend on whether that one is switched on yet.
  SceneObject* place = slot < kFacilityObj.size() && kFacilityObj[slot] ? kFacilityObj[slot]->parent() : nullptr;
  // Slots count from 0 and the names from 1: slot 1 turns "03_levelup_0{0}" into "03_levelup_02".
  // Names without a placeholder stay as they are.
  SceneObject* effect = ResourceMgr::Instance().CreateFromAssetBundle(
      "effect", "Effect/Background/prf_fx_facility_" + FLocalizeString::Filled(name, {slot + 1}) + ".prefab");
  if (!effect) return nullptr;
  effect->HangUnder(place ? place : &object(), false);
  effect->SetLocal({});
  return effect;
}

void LobbyFacility::MakeLevelUpEffects(const Kind& kind) {
  const std::size_t slots = kind.heroine ? 1 : kFacilityObj.size();
  // Effects are kept for later upgrades, and the loop goes on from their number. With the first
  // two of three slots open it makes two; once the third is open, the next upgrade adds only that
  // one.
  for (std::size_t slot = m_UpgreadEffects.size(); slot < slots; ++slot) {
    if (!kind.heroine && !(kFacilityObj[slot] && kFacilityObj[slot]->ownSwitch())) continue;
    if (SceneObject* effect = CreateEffect(kind.levelUp, slot)) m_UpgreadEffects.emplace_back(effect);
  }
}

void LobbyFacility::SetFacilityUpGrade(const Facility& facilitydata) {
  constexpr int kLevelUp = 18;
  constexpr float kShown = 2;  // seconds
  SetFacilityData(facilitydata);
  SoundManager::Instance().PlayUISnd(kLevelUp);
  if (const Kind* kind = KindOf(*facilitydata)) MakeLevelUpEffects(*kind);
  Run(UpgreadEffectFlag(facilitydata, kShown), kUpgreadEffectFlag);
}

// The facility is taken by value because the routine outlives the call that started it, and a
// reference might not last through the wait.
Routine LobbyFacility::UpgreadEffectFlag(Facility facilitydata, float seconds) {
  const auto show = [this](bool shown) {
    for (const Ref<SceneObject>& effect : m_UpgreadEffects)
      if (effect) effect->SwitchOn(shown);
  };
  // Without any level effects there is nothing to wait for, and the activation follows at once.
  if (!m_UpgreadEffects.empty()) {
    show(true);
    co_yield Seconds(seconds);
    show(false);
  }
  FacilityActivation(facilitydata, nullptr);
}

// What the new level opens appears first, and the panels come back behind it.
void LobbyFacility::FacilityActivation(const Facility& facilitydata, const PktInfoFacilityUpgrade*) {
  constexpr int kOpened = 17;
  SoundManager::Instance().PlayUISnd(kOpened);
  SetFacilityData(facilitydata);
  m_UnitID = 0;
  if (m_activeAudioSource) m_activeAudioSource->Play();

  const Kind* kind = KindOf(*facilitydata);
  // Of a heroine's facility only the first member counts, and of an unknown kind none.
  const std::size_t members = !kind ? 0 : kind->heroine ? 1 : _facilitydata.size();
  for (std::size_t i = 0; i < members && i < _facilitydata.size(); ++i) {
    if (_facilitydata[i]->IsWorking())
      ActiveFacilityEffect(static_cast<int>(i));
    else
      DisableFacilityEffect(static_cast<int>(i));
  }
  // The opening starts after the loop, because DisableFacilityEffect halts all routines and would
  // end it. When nothing opens, no routine will bring the panels back, so it is done here.
  if (!kind || !StartOpening(*kind, facilitydata->Level)) ShowPanels();
}

// At level 1 the first member opens, later the next one that opens at this level. False when nothing shows it.
bool LobbyFacility::StartOpening(const Kind& kind, int level) {
  constexpr float kShown = 2;  // seconds
  for (std::size_t slot = 0; slot < kFacilityObj.size() && slot < _facilitydata.size(); ++slot) {
    // At level 3 a slot with SlotOpenFacilityLv 3 opens, unless the facility has a heroine: there
    // nothing opens after level 1.
    const bool opens =
        slot == 0 ? level == 1 : !kind.heroine && _facilitydata[slot]->TableData->SlotOpenFacilityLv == level;
    SceneObject* effect = opens ? CreateEffect(kind.opening, slot) : nullptr;
    // An effect that can't be created counts as no opening, and the search goes on with the next
    // slot.
    if (!effect) continue;
    Run(SetActivationEffect(slot, effect, kShown), kUpgreadEffectFlag);
    return true;
  }
  return false;
}

Routine LobbyFacility::SetActivationEffect(std::size_t slot, Ref<SceneObject> effect, float seconds) {
  // With 2 seconds in all, the member's object appears after the first, while the effect still
  // covers the change, and the effect goes after the second. StartOpening has checked that the
  // slot exists.
  co_yield Seconds(seconds / 2);
  if (kFacilityObj[slot]) kFacilityObj[slot]->SwitchOn(true);
  co_yield Seconds(seconds / 2);
  if (effect) effect->SwitchOn(false);
  ShowPanels();
}

void LobbyFacility::ShowPanels() {
  LobbyUIManager* screens = LobbyUIManager::Instance();
  if (!screens) return;
  screens->ShowUI("TopPanel", false);
  // The top panel comes back whatever screen is open, a facility's panel only on its own screen.
  // The renewal comes last, so it reaches the panels just shown.
  if (screens->PanelType() == LobbyUIManager::ePANELTYPE::FACILITY) screens->ShowUI("FacilityPanel", true);
  if (screens->PanelType() == LobbyUIManager::ePANELTYPE::FACILITYITEM) screens->ShowUI("FacilityItemPanel", true);
  RenewLobby({"TopPanel", "GoodsPopup", "FacilityPanel", "FacilityItemPanel"});
}

// ---- The room in a screen

void LobbyFacility::SetRenderTexture(TextureView& widget, bool flag) {
  constexpr int kShownLayer = 29, kBefore = 3, kBehind = -1;
  constexpr float kFaded = 0.1f;
  if (!m_FacilityCamera) return;
  if (SceneObject* shown = At(kFacilityObj, 0)) shown->SetLayer(flag ? kShownLayer : 0);
  if (flag) {
    // The camera sees only the layer to which the first object was just moved, so the widget shows
    // it without the rest of the room. Calls must alternate, true before false: a second true
    // would save the narrowed mask as the original.
    m_OriginLayerMask = std::exchange(m_FacilityCamera->layers, 1u << kShownLayer);
    // The target is made once, in the size of the first widget, and used again for later ones.
    if (!m_RenderTexture) m_RenderTexture = std::make_shared<OffscreenTarget>(widget.width, widget.height);
    widget.texture = m_RenderTexture.get();
  } else {
    m_FacilityCamera->layers = m_OriginLayerMask;
  }
  m_FacilityCamera->target = flag ? m_RenderTexture.get() : nullptr;
  m_FacilityCamera->depth = flag ? kBefore : kBehind;
  m_FacilityCamera->SwitchOn(flag);  // behind the lobby's nobody sees it
  widget.colour.a = flag ? 1 : kFaded;
}
