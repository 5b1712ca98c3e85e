#include "core/logging/ExceptionType.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

#include "core/objects/Error.h"
#include "core/text/Concat.h"

namespace core {

std::string TypeNameOf(const std::type_info& type) {
  int failed = 0;
  std::unique_ptr<char, decltype(&std::free)> name(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, &failed), &std::free);
  return name ? name.get() : type.name();
}

std::string TypeNameOf(const std::exception_ptr& exception) {
  try {
    std::rethrow_exception(exception);
  } catch (const std::exception& known) {
    return TypeNameOf(typeid(known));
  } catch (...) {
    return "unknown";
  }
}

std::string FullTextOf(const std::exception_ptr& exception) {
  return Concat(TypeNameOf(exception), ": ", MessageOf(exception), "\n", StackTraceOf(exception));
}

}  // namespace core
