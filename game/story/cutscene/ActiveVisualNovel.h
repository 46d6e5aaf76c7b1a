#pragma once
#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

class Director;

// Opens a story in the middle of a cut scene, which waits or repeats a section until that story is closed.
class ActiveVisualNovel : public Component {
  CLASS(ActiveVisualNovel, Component)
 public:
  NESTED_ENUM(eDirectorPauseType, std::int32_t, None, Pause, Looping)

  eDirectorPauseType pauseDirector{};
  float loopStartTime = 0, loopEndTime = 0;  // seconds
  int ScenarioGroupID = -1;
  bool enableCavansOnEnd = true;  // the cut scene's own screens come back behind the story
  bool enableBlur = false;
  float blurStartTime = 0;

  const Ref<Director>& director() const { return m_director; }
  void EndVisualNovel();
  void EnableBlur();
  void DisableBlur();

  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;

 private:
  Ref<Director> m_director;
  int popuptype = 0;  // 0: the story popup, otherwise the talk popup
};
DESCRIBE(ActiveVisualNovel, pauseDirector, loopStartTime, loopEndTime, ScenarioGroupID, enableCavansOnEnd, enableBlur,
         blurStartTime)
