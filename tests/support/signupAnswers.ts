/** What a new couple has answered before the last step of the sign-up, which creates the account. */
export const signupAnswers = {
  selected_occasion: 'marriage',
  event_types: ['home'],
  fname: 'Mia',
  lname: 'Berg',
  partner_fname: 'Leo',
  partner_lname: 'Lind',
  location: 'Rome',
  event_date: '2027-06-12',
  country: 'US',
  currency: 'USD',
  legal_first_name: 'Mia',
  legal_last_name: 'Berg',
}
