#pragma once
#include "data/ConfigUtils.h"
#include "engine/scene/Authored.h"

namespace lumaro {

// The id of a row in a content database, as a field of a component. A template gives the id or the name of the row:
//   "audioEventId": "ScoreCounts"
struct RowId {
  std::uint32_t value = 0;  // 0: none
  operator std::uint32_t() const { return value; }
};

}  // namespace lumaro

namespace engine {

template <>
struct ValueKind<lumaro::RowId> {
  static void Read(const TemplateValue& from, lumaro::RowId& to, TemplateReferences& references) {
    if (from.kind != TemplateValue::Text) ValueKind<std::uint32_t>::Read(from, to.value, references);
    else to.value = from.text.empty() ? 0 : kestrun::ConfigUtils::IdOfRow(from.text);
  }
  static void Copy(const lumaro::RowId& from, lumaro::RowId& to, const Cloning&) { to = from; }
};

}  // namespace engine
