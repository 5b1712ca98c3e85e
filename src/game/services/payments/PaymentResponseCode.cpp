#include "game/services/payments/PaymentResponseCode.h"

namespace lumaro::payments {

// EnumName works only for small values. So this finds the names for each range of codes.
template <int First, int... Steps>
static std::string_view NameInRange(int code, std::integer_sequence<int, Steps...>) {
  if (code < First || code >= First + int(sizeof...(Steps))) return {};
  return core::detail::EnumName(
      core::detail::Spell<PaymentResponseCode, PaymentResponseCode(First + Steps)...>(), code - First);
}

template <int... Firsts>
static std::string NameInRanges(int code) {
  for (std::string_view name : {NameInRange<Firsts>(code, std::make_integer_sequence<int, 32>{})...})
    if (!name.empty()) return std::string(name);
  return Concat(code);
}

std::string NameOf(PaymentResponseCode code) {
  return NameInRanges<0, 1000, 2000, 12000, 15993, 17000, 17794, 17896, 17978, 18999, 19997>(int(code));
}

}  // namespace lumaro::payments
