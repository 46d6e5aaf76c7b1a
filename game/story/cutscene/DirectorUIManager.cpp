/*
 * Plays the lobby's cut scenes for a new heroine, her rise, a changed look and an awakening. A
 * play loads a fresh scene, fills its stage with data, records the kind through Start and runs a
 * routine that closes the curtain, begins the scene and waits for its end. OnClick_Next picks what
 * to stop by the recorded kind. For a new heroine it halts the routine, and StopCharBuy clears up;
 * the other routines live on and clear up themselves.
 */
#include "game/story/cutscene/DirectorUIManager.h"

#include "game/app/AppMgr.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/data/CardData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/story/cutscene/ItemDirectors.h"
#include "game/story/cutscene/LobbyCurtain.h"
#include "game/story/cutscene/NewHeroine.h"
#include "game/story/cutscene/UIDirectorCommonPopup.h"
#include "game/ui/framework/UIValue.h"

REGISTER_CLASS(DirectorUIManager)

using eUITYPE = UIDirectorCommonPopup::eUITYPE;

// ---- What all scenes have in common

// A new one each time: what an earlier play left on it is gone.
bool DirectorUIManager::Load(Ref<Director>& scene, const std::string& path) {
  // The old object goes before the new one is made. If that fails, the Ref stays empty, and the
  // Stop methods then find nothing to end.
  if (scene) RemoveNow(&scene->object());
  scene = path.empty() ? nullptr : ResourceMgr::Instance().CreateFromAssetBundle<Director>("director", path);
  if (!scene) return false;
  scene->object().HangUnder(&object(), false);
  scene->object().SwitchOn(false);
  return true;
}

// Drops the callback of an earlier scene, so a new one must be set after this call, as PlayCharBuy
// does.
void DirectorUIManager::Start(eDUTYPE type) {
  _etype = type;
  directoruicallback = {};
}

static void Begin(const Ref<Director>& scene) {
  scene->Init(nullptr);
  scene->Play();
}

// Holds its own Ref, so a Load that puts another scene into the member doesn't change which one is
// waited for. An empty Ref ends the wait at once.
Routine DirectorUIManager::UntilEnd(Ref<Director> scene) {
  while (scene && !scene->isEnd) co_yield NextFrame();
}

static UIDirectorCommonPopup* ShownPopup() {
  FManager* screens = FManager::Current();
  return screens ? screens->GetUI<UIDirectorCommonPopup>("DirectorCommonPopup") : nullptr;
}
static void SetButton(eUITYPE type) {
  if (auto* popup = ShownPopup()) popup->SetUIType(type);
}

// ---- A new heroine

// Android's own form of it, if there is one.
bool DirectorUIManager::LoadOfCharacter(Ref<Director>& scene, const std::string& name) {
  if (name.empty()) return false;
  // On Android the name abc gives director/abc_aos.prefab if the bundle has it, otherwise
  // director/abc.prefab; other platforms take the second straight away.
  const bool android = AppMgr::Instance().ResPlatform() == AppMgr::eResPlatform::aos;
  const std::string own = "director/" + name + "_aos.prefab";
  const bool hasOwn = android && ResourceMgr::Instance().Has("director", own);
  return Load(scene, hasOwn ? own : "director/" + name + ".prefab");
}

bool DirectorUIManager::LoadCharBuy(int tableid) {
  const auto* row = Tables::Game().FindCharacter(tableid);
  return row && LoadOfCharacter(_directorcharbuy, row->BuyDrt);
}

bool DirectorUIManager::PlayCharBuy(int tableid, OnDirectorUICallBack callback) {
  // Without a scene nothing would ever reach StopCharBuy, which makes the call otherwise, so the
  // callback runs here and the caller can go on.
  if (!LoadCharBuy(tableid)) {
    if (callback) callback();
    return false;
  }
  if (auto* stage = _directorcharbuy->Below<NewHeroine>(true)) stage->Init(tableid);
  Start(eDUTYPE::CHARBUY);
  directoruicallback = std::move(callback);
  // The routine of an earlier purchase would go on working with the new scene. mCr then holds the
  // new routine, so that OnClick_Next can halt it.
  Halt(mCr);
  Run(PlayCharBuyScene(tableid), mCr);
  return true;
}

Routine DirectorUIManager::PlayCharBuyScene(int tableid) {
  const bool replay = LobbyCurtain::IsOpen("BookCharInfoPopup");
  LobbyCurtain::Close();
  LobbyCurtain::Show("DirectorCommonPopup", true);
  Begin(_directorcharbuy);
  SetButton(replay ? eUITYPE::SKIP : eUITYPE::NONE);
  if (auto* popup = ShownPopup()) popup->ShowHeroine(0);  // the one before her may still be named

  constexpr float kNamedFrom = 0.45f, kTapFrom = 0.9f;  // of its length
  // The two waits add up: in a scene of 10 seconds the name comes at 4.5 and the tap button
  // another 4.5 later, at 9.
  const float length = _directorcharbuy->GetDuration();
  co_yield Seconds(kNamedFrom * length);
  if (auto* popup = ShownPopup()) popup->ShowHeroine(tableid);
  co_yield Seconds((kTapFrom - kNamedFrom) * length);
  SetButton(eUITYPE::TAPTONEXT);
  // The scene's own end only brings back the cursor; popup and curtain stay until OnClick_Next
  // leads to StopCharBuy.
  co_yield UntilEnd(_directorcharbuy);
  LobbyCurtain::ShowCursor();
}

void DirectorUIManager::StopCharBuy() {
  if (!_directorcharbuy) return;
  _directorcharbuy->End();
  _directorcharbuy->Hide();
  LobbyCurtain::Open();
  LobbyCurtain::Hide("DirectorCommonPopup", true);
  LobbyCurtain::PlayMusic();
  // Called through a copy, because the callback may play another scene, and Start would then clear
  // the stored function while it runs.
  if (const auto callback = directoruicallback) callback();
}

// ---- A heroine's rise

bool DirectorUIManager::LoadCharGradeUp(int tableid) {
  const auto* row = Tables::Game().FindCharacter(tableid);
  return row && LoadOfCharacter(_directorchargradeup, row->GradeUpDrt);
}

void DirectorUIManager::PlayCharGradeUp(int tableid) {
  if (!LoadCharGradeUp(tableid)) return;
  if (auto* stage = _directorchargradeup->Below<NewHeroine>(true))
    stage->Init(tableid, GameInfo::Instance().GetCharDataByTableID(tableid));
  Start(eDUTYPE::CHARGRADEUP);
  // Run without mCr, so OnClick_Next doesn't halt it: this routine must live on to open the
  // curtain again.
  Run(PlayCharGradeUpScene());
}

Routine DirectorUIManager::PlayCharGradeUpScene() {
  LobbyCurtain::Close();
  Begin(_directorchargradeup);
  _directorchargradeup->LockInput(true);
  constexpr float kResultFrom = 0.4f;  // of its length
  co_yield Seconds(kResultFrom * _directorchargradeup->GetDuration());
  LobbyCurtain::Show("ResultCharGradeUpPopup", true);

  co_yield UntilEnd(_directorchargradeup);
  // The scene may be gone by now, which ends UntilEnd too; the lobby is given back all the same.
  if (_directorchargradeup) _directorchargradeup->Hide();
  LobbyCurtain::Open();
  LobbyCurtain::Hide("ResultCharGradeUpPopup", true);
  LobbyCurtain::Hide("CharGradeUpPopup", true);
  LobbyCurtain::PlayMusic();
  LobbyCurtain::RefreshCharacter();
  LobbyCurtain::ShowCursor();
}

void DirectorUIManager::StopCharGradeUp() {
  if (_directorchargradeup) _directorchargradeup->End();
}

// ---- A new look of a card or weapon

bool DirectorUIManager::LoadMaxLevel() {
  return Load(_directormaxlevel, "director/drt_item_outlook_change.prefab");
}

void DirectorUIManager::PlayMaxLevel() {
  if (!LoadMaxLevel()) return;
  using EParamType = UIValue::EParamType;
  UIValue& values = UIValue::Instance();
  // The caller leaves the kind and the uid of the card or weapon in UIValue beforehand. With
  // another kind the scene plays without being filled.
  const int kind = values.GetValueOr(EParamType::SelectRewardType, 0);
  if (auto* look = _directormaxlevel->Below<ItemChangeDirector>(true)) {
    const GameInfo& info = GameInfo::Instance();
    if (kind == +eREWARDTYPE::CARD)
      look->InitCard(info.GetCardData(values.GetValueOr<std::int64_t>(EParamType::CardUID, 0)));
    if (kind == +eREWARDTYPE::WEAPON)
      look->InitWeapon(info.GetWeaponData(values.GetValueOr<std::int64_t>(EParamType::WeaponUID, 0)));
  }
  Start(eDUTYPE::MAXLEVEL);
  Run(PlayMaxLevelScene());
}

Routine DirectorUIManager::PlayMaxLevelScene() {
  LobbyCurtain::Close();
  LobbyCurtain::Show("DirectorCommonPopup", true);
  Begin(_directormaxlevel);
  co_yield Seconds(_directormaxlevel->GetDuration());
  SetButton(eUITYPE::CONFIRM);
  co_yield UntilEnd(_directormaxlevel);
  if (_directormaxlevel) _directormaxlevel->Hide();
  LobbyCurtain::Open();
  LobbyCurtain::PlayMusic();
  LobbyCurtain::ShowCursor();
}

void DirectorUIManager::StopMaxLevel() {
  // Only ends the scene; PlayMaxLevelScene clears up once it sees isEnd.
  if (_directormaxlevel) _directormaxlevel->End();
}

// ---- An item's awakening

bool DirectorUIManager::LoadItemWakeUp() {
  return Load(_directoritemwakeup, "director/drt_item_gradeup.prefab");
}

void DirectorUIManager::PlayWeaponWakeUp(const std::shared_ptr<WeaponData>& weapondata) {
  if (!LoadItemWakeUp()) return;
  if (auto* stage = _directoritemwakeup->Below<ItemWakeUpDirector>(true)) stage->InitWeapon(weapondata);
  WakeUp(eDUTYPE::WAKEUPWEAPON);
}
void DirectorUIManager::PlayCardWakeUp(const std::shared_ptr<CardData>& carddata) {
  if (!LoadItemWakeUp()) return;
  if (auto* stage = _directoritemwakeup->Below<ItemWakeUpDirector>(true)) stage->InitCard(carddata);
  WakeUp(eDUTYPE::WAKEUPCARD);
}
void DirectorUIManager::PlayGemWakeUp(const std::shared_ptr<GemData>& gemndata) {
  if (!LoadItemWakeUp()) return;
  if (auto* stage = _directoritemwakeup->Below<ItemWakeUpDirector>(true)) stage->InitGem(gemndata);
  WakeUp(eDUTYPE::WAKEUPGEM);
}
void DirectorUIManager::WakeUp(eDUTYPE type) {
  // The type must stand before the routine runs, which picks its result popup by it.
  Start(type);
  Run(PlayWakeUpScene());
}

Routine DirectorUIManager::PlayWakeUpScene() {
  // Chosen once, before the first wait, so that the popup shown is also the one hidden, even if a
  // later Start changes _etype. Types other than card and gem get the weapon's popup.
  const char* result = _etype == eDUTYPE::WAKEUPCARD  ? "ResultCardGradeUpPopup"
                       : _etype == eDUTYPE::WAKEUPGEM ? "ResultGemGradeUpPopup"
                                                      : "ResultWeaponGradeUpPopup";
  LobbyCurtain::Close();
  Begin(_directoritemwakeup);
  constexpr float kResultFrom = 0.6f;  // of its length, where the scene doesn't say
  const auto* stage = _directoritemwakeup->Below<ItemWakeUpDirector>(true);
  // A scene of 5 seconds without an ItemWakeUpDirector shows the result after 3.
  const float wait = stage ? stage->kDelayShowPopup : kResultFrom * _directoritemwakeup->GetDuration();
  co_yield Seconds(wait);
  LobbyCurtain::Show(result, true);

  co_yield UntilEnd(_directoritemwakeup);
  if (_directoritemwakeup) _directoritemwakeup->Hide();
  LobbyCurtain::Open();
  LobbyCurtain::Hide(result, false);
  LobbyCurtain::PlayMusic();
  LobbyCurtain::ShowCursor();
}

void DirectorUIManager::StopItemWakeUp() {
  if (_directoritemwakeup) _directoritemwakeup->End();
}

void DirectorUIManager::OnClick_Next() {
  // This stops only the purchase routine, the one kept in mCr; the others are needed after their
  // scene ends.
  Halt(mCr);
  mCr = {};
  switch (_etype) {
    case eDUTYPE::CHARBUY:
      return StopCharBuy();
    case eDUTYPE::CHARGRADEUP:
      return StopCharGradeUp();
    case eDUTYPE::MAXLEVEL:
      return StopMaxLevel();
    case eDUTYPE::WAKEUPCARD:
    case eDUTYPE::WAKEUPWEAPON:
    case eDUTYPE::WAKEUPGEM:
      return StopItemWakeUp();
    default:
      return;
  }
}
