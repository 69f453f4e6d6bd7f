#pragma once

/// Draws the open upgrade pages anew, after something was bought or given above them.
void RefreshOpenPages();
