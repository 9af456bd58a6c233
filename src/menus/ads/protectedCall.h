#pragma once

#include <exception>

/// Makes the call and ignores its failure, so that a faulty network or listener does not stop the library halfway.
void protectedCall(const auto& call) {
    try {
        call();
    } catch (const std::exception&) {
    }
}
