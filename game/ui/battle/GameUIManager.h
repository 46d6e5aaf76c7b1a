#pragma once
#include <memory>

#include "game/ui/framework/FManager.h"

class World;
struct CharData;

// The screens of the battle scenes. It starts the battle, and pauses it when the player turns to something else.
class GameUIManager : public FManager {
  CLASS(GameUIManager, FManager)
 public:
  static GameUIManager* Instance() { return s_instance.get(); }  // none outside the battle scenes

  void OnCreated() override;
  void OnPrepare() override;
  void OnFirstFrame() override;
  void OnFrame() override;
  void OnFocus(bool focus) override;
  void OnEscape() override;
  bool PauseFight();  // by the popup that lets it go on; false if there was nothing to pause

 private:
  void ChoosePlayPanel();
  void StartWorld(World& world, int stageId);
  void StartDirectly(World& world);
  std::shared_ptr<CharData> SetTestPlayerOrNull(const World& world);

  bool _leftWhileLoading = false;  // its beginning waits for the player

  static inline Ref<GameUIManager> s_instance;
};
