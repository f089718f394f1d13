// Read before every unit of tests.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "Standard.h"
