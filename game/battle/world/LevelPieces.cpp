#include "engine/effects/Particles.h"
#include "engine/scene/Clock.h"
#include "game/battle/world/OtherObject.h"

namespace {

// A row of blocks that passes by without an end: what leaves comes again behind the last one.
class LoopBlock : public Component {
  CLASS(LoopBlock, Component)
 public:
  std::vector<Ref<SceneObject>> blocks;
  float blockInterval = 10, reassemblyDistance = 15, speed = 10;

  void OnFirstFrame() override { m_listBlock = blocks; }
  void OnFrame() override {
    const float way = speed * Clock::FrameTime();
    checkDistance += way;
    if (checkDistance >= reassemblyDistance) return Reassemble();
    for (const Ref<SceneObject>& block : blocks)
      if (block) block->SetPosition(block->World().position + block->World().rotation * Vec3::Up() * way);
  }

 private:
  void Reassemble() {
    checkDistance = 0;
    if (m_listBlock.size() < 2 || !m_listBlock.front() || !m_listBlock.back()) return;
    m_listBlock.front()->SetPosition(m_listBlock.back()->World().position - Vec3{0, blockInterval, 0});
    std::rotate(m_listBlock.begin(), m_listBlock.begin() + 1, m_listBlock.end());
  }

  std::vector<Ref<SceneObject>> m_listBlock;  // the next to be moved first
  float checkDistance = 0;
};
DESCRIBE(LoopBlock, blocks, blockInterval, reassemblyDistance, speed)
REGISTER_CLASS(LoopBlock)

}  // namespace
