/*
 * Runs the lobby's draw scenes as routines that wait for one scene after another, with the lobby
 * closed at the start and opened again at the end. A draw goes from its opening scene to
 * GachaCardOpen, which plays one opening per reward, and finishes in EndGacha. Gold, restoration
 * and box rewards share the single-scene path of PlayGoldScene, and GreetCards lets new cards
 * speak in turn. The popups learn which reward is meant through UIValue, as an index into
 * GameInfo's RewardList, so that list must keep its order meanwhile.
 */
#include <algorithm>

#include "engine/audio/SoundClip.h"
#include "engine/scene/Clock.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/app/VoiceMgr.h"
#include "game/data/CardData.h"
#include "game/data/GameTable_Items.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/story/cutscene/GachaDirector.h"
#include "game/story/cutscene/LobbyCurtain.h"
#include "game/story/cutscene/UIDirectorCommonPopup.h"
#include "game/ui/framework/FManager.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/store/gacha/UIGachaPanel.h"

constexpr int kResultSound = 19;

static void PlayResultSound() {
  SoundManager::Instance().PlayUISnd(kResultSound);
}

// ---- Loading: these scenes stay for the next draw

void DirectorUIManager::Keep(Ref<Director>& scene, const std::string& path) {
  // A scene that is already there is only hidden, so nothing of the last draw stays in view before
  // the next Play. An empty reference is loaded again at each call.
  if (scene)
    scene->Hide();
  else
    Load(scene, "director/" + path + ".prefab");
}

void DirectorUIManager::LoadGacha() {
  Keep(_directorGacha01, "drt_gacha_01s");
  Keep(_directorGacha05, "drt_gacha_05s");
  Keep(_directorGacha10, "drt_gacha_10s");
  Keep(_directorOpenN, "drt_gacha_open_n");
  Keep(_directorOpenSR, "drt_gacha_open_sr");
  Keep(_directorOpenUR, "drt_gacha_open_ur");
}
void DirectorUIManager::LoadGachaGold() {
  Keep(_directorGachaGold, "drt_gacha_gold");
}
void DirectorUIManager::LoadGachaRestoration() {
  Keep(_directorGachaRestoration, "drt_gacha_gold_02");
}

// ---- The draw, and its rewards one by one. What a missing scene would show is left out.

void DirectorUIManager::PlayGacha(int type) {
  Start(eDUTYPE::GACHA);
  LoadGacha();
  // The scene is picked after LoadGacha, which may only now have filled these references.
  Run(PlayGachaScene(type == 1 ? _directorGacha01 : type == 2 ? _directorGacha05 : _directorGacha10));
}

Routine DirectorUIManager::PlayGachaScene(Ref<Director> scene) {
  LobbyCurtain::Close();
  // Without the scene or its GachaDirector the whole opening is left out, and the rewards follow
  // at once.
  _curGachaDirector = scene ? scene->Below<GachaDirector>(true) : nullptr;
  if (_curGachaDirector) {
    _curGachaDirector->Init(nullptr);
    _curGachaDirector->Play();
    while (scene && !scene->isEnd && !_curGachaDirector->psTabToNext->ownSwitch()) co_yield NextFrame();
    // Reached when psTabToNext is switched on or the scene has ended, whichever comes first;
    // UntilEnd then waits for the rest.
    if (FComponent* popup = LobbyCurtain::Show("DirectorCommonPopup", true))
      static_cast<UIDirectorCommonPopup*>(popup)->SetUIType(UIDirectorCommonPopup::eUITYPE::TAPTONEXT);
    co_yield UntilEnd(scene);
    LobbyCurtain::Hide("DirectorCommonPopup", false);
    scene->Hide();
  }
  LobbyCurtain::ShowCursor();
  // The name is what SkipGacha halts it by.
  Run(GachaCardOpen(), "GachaCardOpen");
}

// Gems and items reach the better openings one grade sooner: a gem gets the SR scene at grade 2
// and the UR scene from grade 3, where a card needs 3 and 4.
Ref<Director> DirectorUIManager::OpeningOf(const RewardData& reward, int grade) {
  const eREWARDTYPE kind = reward.GetRewardType();
  const int plain = kind == eREWARDTYPE::GEM || kind == eREWARDTYPE::ITEM ? 1 : 2;  // the highest plain grade
  return grade <= plain ? _directorOpenN : grade == plain + 1 ? _directorOpenSR : _directorOpenUR;
}

Routine DirectorUIManager::GachaCardOpen() {
  _curOpenDirector = nullptr;
  // Copied, because the loop is spread over many frames.
  const std::vector<RewardData> rewards = GameInfo::Instance().RewardList();
  const std::vector<int> grades = _curGachaDirector ? _curGachaDirector->listGrade() : std::vector<int>();
  for (std::size_t i = 0; i < rewards.size(); ++i) {
    // The grades match the rewards by position. A reward beyond the end of the grades counts as
    // grade 0, which gives the plain opening.
    _curOpenDirector = OpeningOf(rewards[i], i < grades.size() ? grades[i] : 0);
    if (!_curOpenDirector) continue;
    UIValue::Instance().SetValue(UIValue::EParamType::GachaGreetings, true);
    // Set before the popup is shown, so that it can find its reward.
    UIValue::Instance().SetValue(UIValue::EParamType::GachaRewardIndex, static_cast<int>(i));
    LobbyCurtain::Show("GachaConfirmPopup", false);
    if (auto* stage = _curOpenDirector->Below<GachaItemOpen>(true)) stage->Init(rewards[i]);
    _curOpenDirector->Init(nullptr);
    _curOpenDirector->Play();
    co_yield UntilEnd(_curOpenDirector);
    LobbyCurtain::Hide("GachaConfirmPopup", false);
  }
  EndGacha();
}

void DirectorUIManager::EndGacha() {
  PlayResultSound();
  LobbyCurtain::Open();
  LobbyCurtain::PlayMusic();
  LobbyCurtain::Refresh("GachaPanel");
  LobbyCurtain::Show("GachaResultPopup", true);
}

void DirectorUIManager::SkipGacha() {
  // Halted first, or the routine would go on to the next reward once its scene ends, and come to
  // EndGacha a second time.
  Halt("GachaCardOpen");
  LobbyCurtain::Hide("GachaConfirmPopup", false);
  // End and not Hide, so that the scene gives back what it took and tells its callbacks.
  if (_curOpenDirector) _curOpenDirector->End();
  EndGacha();
}

// ---- Gold, restoration and boxes

static void ShowGachaResult() {
  LobbyCurtain::Show("GachaResultPopup", true);
}

void DirectorUIManager::PlayGachaGold() {
  Start(eDUTYPE::GACHAGOLD);
  LoadGachaGold();
  Run(PlayGoldScene(_directorGachaGold, &ShowGachaResult));
}
void DirectorUIManager::PlayGachaRestoration() {
  Start(eDUTYPE::GACHARESTORATION);
  LoadGachaRestoration();
  Run(PlayGoldScene(_directorGachaRestoration, &ShowGachaResult));
}
void DirectorUIManager::PlayRewardOpen(std::string Title, std::string Msg, std::vector<RewardData> rewards,
                                       OnMessageRewardCallBack callback) {
  Start(eDUTYPE::GACHAGOLD);
  LoadGachaGold();
  // The texts, rewards and callback are captured as copies, since they are needed only when the
  // scene is over and this call has long returned.
  std::function<void()> show = [=] { MessageRewardListPopup::RewardListMessage(Title, Msg, rewards, callback); };
  Run(PlayGoldScene(_directorGachaGold, show));
}

// The arguments are taken by value because a routine outlives its caller; references would dangle
// after the first wait. The result is shown even if there is no scene.
Routine DirectorUIManager::PlayGoldScene(Ref<Director> scene, std::function<void()> showResult) {
  LobbyCurtain::Close();
  if (scene) {
    scene->Init(nullptr);
    scene->Play();
    co_yield UntilEnd(scene);
    scene->Hide();
  }
  showResult();
  // The result is put up while the lobby's screens are still hidden, and they return 0.2 seconds
  // later.
  co_yield Seconds(0.2f);
  LobbyCurtain::Open();
  LobbyCurtain::PlayMusic();
  LobbyCurtain::ShowCursor();
}

void DirectorUIManager::SkipGachaGold() {
  // Boxes start as GACHAGOLD too, so this ends their scene as well. After another kind of start
  // the gold scene is picked here, but the next check leaves it alone.
  const Ref<Director>& scene = _etype == eDUTYPE::GACHARESTORATION ? _directorGachaRestoration : _directorGachaGold;
  if (scene && (_etype == eDUTYPE::GACHAGOLD || _etype == eDUTYPE::GACHARESTORATION)) scene->End();
}

// ---- New cards greet the player

using CardBook = std::vector<CardBookData>;

// Whether a reward is a card that speaks and that the book doesn't have.
static bool Greets(const RewardData& reward, const CardBook& book, bool ofGacha) {
  const auto card = GameInfo::Instance().GetCardData(reward.UID);
  if (!card || !card->TableData || card->TableData->Greetings == -1) return false;
  // After a draw the reward's own bNew decides; elsewhere any reward of the type CARD will do, and
  // the book alone tells what is new.
  if (ofGacha ? !reward.bNew : reward.GetRewardType() != eREWARDTYPE::CARD) return false;
  return std::ranges::none_of(book, [&](const CardBookData& known) { return known.TableID == reward.Index; });
}

static UIGachaPanel* GachaPanel() {
  const FManager* screens = FManager::Current();
  return screens ? screens->GetUI<UIGachaPanel>("GachaPanel") : nullptr;
}
static CardBook BookBeforeDraw() {
  // Without the panel the book is empty, so no card counts as known.
  return GachaPanel() ? GachaPanel()->CardBookList : CardBook();
}

void DirectorUIManager::PlayGachaNewCardGreeings() {
  Run(GreetCards(BookBeforeDraw(), true));
}
void DirectorUIManager::PlayNewCardGreeings(CardBook precardbooklist) {
  Run(GreetCards(std::move(precardbooklist), false));
}
void DirectorUIManager::NextGachaNewCardGreeings() {
  // GreetCards compares this with the length of the greeting on each frame and resets it for the
  // next card, so one call passes over one card.
  _checkLookTime = 100;  // longer than any greeting
}

int DirectorUIManager::GetGachaNewCount() const {
  const CardBook book = BookBeforeDraw();
  const auto& rewards = GameInfo::Instance().RewardList();
  return static_cast<int>(
      std::ranges::count_if(rewards, [&](const RewardData& reward) { return Greets(reward, book, true); }));
}

Routine DirectorUIManager::GreetCards(std::vector<CardBookData> book, bool ofGacha) {
  LobbyCurtain::Close();
  const std::vector<RewardData> rewards = GameInfo::Instance().RewardList();
  for (std::size_t i = 0; i < rewards.size(); ++i) {
    if (!Greets(rewards[i], book, ofGacha)) continue;
    // Entered at once, so that a second copy of the card in the same rewards isn't greeted again.
    book.emplace_back(rewards[i].Index, 0);
    const int card = GameInfo::Instance().GetCardData(rewards[i].UID)->TableID;
    const auto voice = VoiceMgr::Instance().PlaySupporter(eVOICESUPPORTER::Greetings, card);
    // A voice of 2.5 seconds keeps the popup for 3.5; without a clip it stays for 5.
    const float lasts = voice && voice->clip ? voice->clip->length() + 1 : 5;
    UIValue::Instance().SetValue(UIValue::EParamType::GachaGreetings, ofGacha);
    UIValue::Instance().SetValue(UIValue::EParamType::GachaRewardIndex, static_cast<int>(i));
    LobbyCurtain::Show("GachaGreetingsPopup", true);
    for (_checkLookTime = 0; _checkLookTime < lasts; _checkLookTime += Clock::FrameTime()) co_yield NextFrame();
    LobbyCurtain::Hide("GachaGreetingsPopup", false);
    SoundManager::Instance().StopVoice();
  }

  // With the marks cleared and the book brought up to date, a later call finds none of these cards
  // new. Cards from elsewhere leave both as they are.
  if (ofGacha)
    for (RewardData& reward : GameInfo::Instance().RewardList()) reward.bNew = false;
  if (ofGacha && GachaPanel()) GachaPanel()->CardBookList = book;
  PlayResultSound();
  LobbyCurtain::PlayMusic();
  LobbyCurtain::Open();
  // Only a draw has a result popup to come back to.
  if (ofGacha) LobbyCurtain::Reopen("GachaResultPopup");
}
