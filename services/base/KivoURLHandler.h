/*
 * Hands a store address to the platform's link opener unchanged.
 */
#pragma once

#include "engine/platform/Links.h"

class KivoURLHandler {
public:
    static void OpenAppStore(const std::string& address) { engine::Links::Open(address); }
};
