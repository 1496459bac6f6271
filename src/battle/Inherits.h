#pragma once
#include <concepts>

/// Whether a class has that function from its base alone: one of its own isn't the base's, or is hidden from
/// here. By that, nobody is called for nothing.
#define INHERITS(Class, Base, function) \
    requires { requires std::same_as<decltype(&Class::function), decltype(&Base::function)>; }
