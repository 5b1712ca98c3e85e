#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

// The last boxes that the player has filled, because some kinds come only after a certain number of others.
class UserGachaBoxes final : public Object {
 public:
  using Boxes = std::vector<config::GachaBoxTemplate*>;

  void OnInjected() override { data = EnsureRecord(profileTO->recordBoxOpening, profileTO->Root()); }

  model::GachaBoxesTO& Data() const { return *data; }
  model::GachaBoxTO* GetNextGachaBox() const { return data->nextGachaBox.get(); }
  void AddOpenedGachaBox(const model::GachaBoxTO& gachaBox);

  // Returns the number of boxes since the last one of a kind. With countable boxes, only those count.
  static int CalculateGachaBoxesSinceLast(const Boxes& openedGachaBoxes, const config::GachaBoxTemplate& startBox,
                                          const std::vector<std::uint32_t>& countableBoxes);

 private:
  Inject<GameConfig> gameConfig;
  Inject<MyProfileTO> profileTO;
  Ptr<model::GachaBoxesTO> data;
};

}  // namespace lumaro::logic
