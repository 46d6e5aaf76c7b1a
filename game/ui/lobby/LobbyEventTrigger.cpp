#include <vector>

#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

// Marks an object of the lobby's rooms for those who build them: what belongs to it, and what goes on and off with it.
class LobbyEventTrigger : public Component {
  CLASS(LobbyEventTrigger, Component)
 public:
  NESTED_ENUM(eEVENTTYPE, std::int32_t, PARENTS, CHILD)

  eEVENTTYPE kType{};
  int kRoomObjID = 0;
  Ref<SceneObject> kPosePos, kIconPos;
  Ref<LobbyEventTrigger> kParents;
  std::vector<Ref<LobbyEventTrigger>> kChildList;
  std::vector<Ref<SceneObject>> kOnOffList;
};
DESCRIBE(LobbyEventTrigger, kType, kRoomObjID, kPosePos, kIconPos, kParents, kChildList, kOnOffList)
REGISTER_CLASS(LobbyEventTrigger)
