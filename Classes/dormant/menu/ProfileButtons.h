#pragma once

class MenuProfile;

namespace ui {
class Button;
}

// The profile page has four more buttons, which nobody sees: to the platform's leaderboard, out of the account, and two
// that bind a social account to it.
void bindProfileButtons(MenuProfile& page);

// Two tabs, of which the first one shows the page, and the second one what lies behind it.
void bindProfileTabs(MenuProfile& page, ui::Button& first, ui::Button& second);
