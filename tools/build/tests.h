// Compiled once for the tests from game/ui on. A source still includes what it uses.
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "tools/build/screens.h"
