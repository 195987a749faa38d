#pragma once

#include "data/Prelude.h"

// A task of a quest.
class THArticle : public Object {};
