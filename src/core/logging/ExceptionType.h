#pragma once
#include <exception>
#include <string>

namespace core {

std::string TypeNameOf(const std::exception_ptr& exception);  // "core::Error"

}  // namespace core
