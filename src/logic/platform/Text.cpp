#include "logic/platform/Text.h"

#include "data/DrovikGuid.h"

namespace lumaro::logic {

std::string NewGuidText() {
  std::string text = DrovikGuid::NewGuid().ToString();
  for (std::size_t place : {8, 13, 18, 23}) text.insert(place, 1, '-');
  return text;
}

}  // namespace lumaro::logic
