#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

#include "core/collections/OrderedMap.h"

namespace core {

// The named fields of a log record, besides its message:  {{"sku", sku}, {"attempts", 3}}
struct NestedLogFields;
using LogValue =
    std::variant<std::nullptr_t, bool, std::int64_t, double, std::string, std::shared_ptr<const NestedLogFields>>;
using LogFields = OrderedMap<std::string, LogValue>;

struct NestedLogFields {
  LogFields fields;
};
// Makes fields the value of another field:  {{"device", Nested({{"model", model}})}}
inline LogValue Nested(LogFields fields) {
  return std::make_shared<const NestedLogFields>(NestedLogFields{std::move(fields)});
}

// Sends records to the log collector.
class ILogstashSender {
 public:
  virtual ~ILogstashSender() = default;
  virtual void Send(std::string_view message, const std::optional<LogFields>& fields = {}) = 0;
  virtual void Service() {}      // after a refused TLS connection, connects again at once
  virtual void LogWarnings() {}  // logs errors of the sender's own thread; called on the main thread
};

}  // namespace core
