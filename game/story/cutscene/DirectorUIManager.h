#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "game/app/Singletons.h"
#include "game/data/BookData.h"
#include "game/data/RewardData.h"
#include "game/ui/framework/MessageRewardListPopup.h"

class Director;
class GachaDirector;
struct CardData;
struct GemData;
struct WeaponData;

// Plays the lobby's cut scenes: draws, and what becomes of characters and items. Each one hides the lobby's screens,
// stops the music, shows what came of it, and brings both back. Screens call it when the server has answered.
class DirectorUIManager : public FMonoSingleton<DirectorUIManager> {
  CLASS(DirectorUIManager, FMonoSingleton<DirectorUIManager>)
 public:
  using OnDirectorUICallBack = std::function<void()>;
  NESTED_ENUM(eDUTYPE, std::int32_t, NONE, GACHA, GACHAGOLD, GACHARESTORATION, CHARBUY, CHARGRADEUP, MAXLEVEL,
              WAKEUPCARD, WAKEUPWEAPON, WAKEUPGEM)

  // ---- Characters and items. The loads give false, and the plays do nothing, without that scene.
  bool LoadCharBuy(int tableid);
  bool LoadCharGradeUp(int tableid);
  bool LoadMaxLevel();
  bool LoadItemWakeUp();
  // Goes on until StopCharBuy, which calls back. Without that scene it is false and calls back at once.
  bool PlayCharBuy(int tableid, OnDirectorUICallBack callback = {});
  void StopCharBuy();
  void PlayCharGradeUp(int tableid);
  void StopCharGradeUp();
  void PlayMaxLevel();  // of the card or weapon that UIValue names
  void StopMaxLevel();
  void PlayWeaponWakeUp(const std::shared_ptr<WeaponData>& weapondata);
  void PlayCardWakeUp(const std::shared_ptr<CardData>& carddata);
  void PlayGemWakeUp(const std::shared_ptr<GemData>& gemndata);
  void StopItemWakeUp();
  void OnClick_Next();  // a button of the popup over the scene

  // ---- Draws: DirectorUIManager_Gacha.cpp. They show GameInfo's RewardList.
  void LoadGacha();
  void LoadGachaGold();
  void LoadGachaRestoration();
  void PlayGacha(int type);  // 1: one reward, 2: five, otherwise ten
  void SkipGacha();
  void PlayGachaGold();
  void PlayGachaRestoration();
  void SkipGachaGold();
  void PlayRewardOpen(std::string Title, std::string Msg, std::vector<RewardData> rewards,
                      OnMessageRewardCallBack callback);
  void PlayGachaNewCardGreeings();
  void NextGachaNewCardGreeings();
  void PlayNewCardGreeings(std::vector<CardBookData> precardbooklist);
  int GetGachaNewCount() const;

 private:
  bool Load(Ref<Director>& scene, const std::string& path);
  bool LoadOfCharacter(Ref<Director>& scene, const std::string& name);
  void Keep(Ref<Director>& scene, const std::string& path);
  void Start(eDUTYPE type);
  Routine UntilEnd(Ref<Director> scene);
  Routine PlayCharBuyScene(int tableid);
  Routine PlayCharGradeUpScene();
  Routine PlayMaxLevelScene();
  void WakeUp(eDUTYPE type);
  Routine PlayWakeUpScene();

  Routine PlayGachaScene(Ref<Director> scene);
  Routine GachaCardOpen();
  Ref<Director> OpeningOf(const RewardData& reward, int grade);
  void EndGacha();
  Routine PlayGoldScene(Ref<Director> scene, std::function<void()> showResult);
  Routine GreetCards(std::vector<CardBookData> book, bool ofGacha);

  eDUTYPE _etype = eDUTYPE::NONE;  // what was started last
  Ref<Director> _directorGacha01, _directorGacha05, _directorGacha10;
  Ref<Director> _directorGachaGold, _directorGachaRestoration;
  Ref<GachaDirector> _curGachaDirector;
  Ref<Director> _curOpenDirector;
  Ref<Director> _directorOpenN, _directorOpenSR, _directorOpenUR;
  float _checkLookTime = 0;  // seconds that a greeting has been seen
  Ref<Director> _directorcharbuy, _directorchargradeup, _directormaxlevel, _directoritemwakeup;
  OnDirectorUICallBack directoruicallback;
  RoutineHandle mCr;  // of a purchase
};
