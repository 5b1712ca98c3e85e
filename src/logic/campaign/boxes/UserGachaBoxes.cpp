/*
 * Keeps a history of opened box ids, oldest first and limited in length, and counts the boxes that
 * came after the last one of a kind.
 */
#include "logic/campaign/boxes/UserGachaBoxes.h"

#include "logic/utilities/Queries.h"
#include "model/config/boxes.h"
#include "model/config/game.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

void UserGachaBoxes::AddOpenedGachaBox(const model::GachaBoxTO& gachaBox) {
  auto& history = data->previouslyOpenedGachaBoxes_id;
  history.push_back(gachaBox.box_id);
  std::size_t most =
      gameConfig->GachaBoxSettings
          ? std::size_t(std::max(0, gameConfig->GachaBoxSettings->OpenedGachaBoxHistorySize))
          : 0;
  // Drops the oldest ids from the front: with a limit of 3, five ids lose the first two. Without
  // settings the limit is 0.
  if (history.size() > most) history.erase(history.begin(), history.end() - std::ptrdiff_t(most));
}

int UserGachaBoxes::CalculateGachaBoxesSinceLast(
    const Boxes& openedGachaBoxes, const config::GachaBoxTemplate& startBox,
    const std::vector<std::uint32_t>& countableBoxes) {
  int count = 0;
  // Walks back from the newest box. For A, B, C, B and start A, the result is 3, or 2 if only B is
  // countable. If the kind never occurs, the walk covers the whole list.
  for (std::size_t i = openedGachaBoxes.size(); i-- > 0;) {
    const config::GachaBoxTemplate* box = openedGachaBoxes[i];
    if (!box) continue;
    if (box->id == startBox.id) break;
    count += countableBoxes.empty() || Contains(countableBoxes, box->id);
  }
  return count;
}

}  // namespace lumaro::logic
