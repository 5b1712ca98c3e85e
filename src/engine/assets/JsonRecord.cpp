#include "engine/assets/JsonRecord.h"

namespace engine {

void detail::ExpectJson(const TemplateValue& value, TemplateValue::Kind kind) {
  if (value.kind != kind) throw Error(Concat("line ", value.line, ": expected a ", EnumName(kind)));
}

}  // namespace engine
