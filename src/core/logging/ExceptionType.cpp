#include "core/logging/ExceptionType.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>
#include <typeinfo>

namespace core {

std::string TypeNameOf(const std::exception_ptr& exception) {
  try {
    std::rethrow_exception(exception);
  } catch (const std::exception& known) {
    int failed = 0;
    std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(known).name(), nullptr, nullptr, &failed), &std::free);
    return name ? name.get() : typeid(known).name();
  } catch (...) {
    return "unknown";
  }
}

}  // namespace core
