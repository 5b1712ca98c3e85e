#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <variant>

#include "core/collections/OrderedMap.h"

namespace core {

// What a record for the log collector says besides its message, by name:  {{"sku", sku}, {"attempts", 3}}
using LogValue = std::variant<std::nullptr_t, bool, std::int64_t, double, std::string>;
using LogFields = OrderedMap<std::string, LogValue>;

// Takes records on their way to the collector.
class ILogstashSender {
 public:
  virtual ~ILogstashSender() = default;
  virtual void Send(std::string_view message, const std::optional<LogFields>& fields = {}) = 0;
};

}  // namespace core
